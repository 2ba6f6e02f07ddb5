# Lets all checkouts on this machine share what one of them has compiled.
set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
    CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
add_compile_options(-fdebug-compilation-dir=.)

# A precompiled header holds the paths of its checkout. ccache looks at this sum of all that it includes instead, and
# finds it only when the header is named in the plain way.
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -include <PCH_HEADER>)
set(header ${CMAKE_SOURCE_DIR}/src/core/Engine.h)
set(included ${CMAKE_BINARY_DIR}/CMakeFiles/pch.included)
execute_process(COMMAND ${CMAKE_CXX_COMPILER} -std=c++20 -I${CMAKE_SOURCE_DIR}/src -E -dD -P -MD -MF ${included}.d -MT x -x c++ -w ${header} -o ${included}
  COMMAND_ERROR_IS_FATAL ANY)
file(SHA256 ${included} included_sum)
file(WRITE ${CMAKE_BINARY_DIR}/CMakeFiles/engine.dir/cmake_pch.hxx.pch.sum ${included_sum})
file(READ ${included}.d headers)
string(REGEX MATCHALL "/[^ \\\n]+" headers "${headers}")
foreach(name ${headers})
  file(REAL_PATH ${name} name)
  list(APPEND read_headers ${name})
endforeach()
list(REMOVE_DUPLICATES read_headers)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${read_headers})
