# Writes the map of asset ids: an id of 32 characters and the asset's path a line. cmake -P tools/guids.cmake
get_filename_component(assets ${CMAKE_CURRENT_LIST_DIR}/../assets ABSOLUTE)
file(GLOB_RECURSE files RELATIVE ${assets} ${assets}/*.json ${assets}/*.svg ${assets}/*.png)
set(map "")
foreach(file ${files})
  string(MD5 id ${file})
  string(APPEND map "${id}Resources/${file}\n")
endforeach()
file(CONFIGURE OUTPUT ${assets}/guids CONTENT "${map}" @ONLY)
