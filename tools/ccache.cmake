# Lets all checkouts on this machine share what one of them has compiled.
set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
    CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
add_compile_options(-fdebug-compilation-dir=.)

# A precompiled header holds the paths of its checkout. ccache looks at this sum instead: the header's text and the
# installed packages. It finds it only when the header is named in the plain way.
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -include <PCH_HEADER>)
set(packages /var/lib/dpkg/status)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS src/engine/pch.h ${packages})
file(SHA256 ${CMAKE_SOURCE_DIR}/src/engine/pch.h header_sum)
execute_process(COMMAND dpkg-query -W OUTPUT_VARIABLE installed)
string(SHA256 installed_sum "${installed}")
file(WRITE ${CMAKE_BINARY_DIR}/CMakeFiles/engine.dir/cmake_pch.hxx.pch.sum "${header_sum} ${installed_sum}")
