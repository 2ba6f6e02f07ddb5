# Writes the map of asset ids: an id of 32 characters and the asset's path a line. cmake -DASSETS=FOLDER -P guids.cmake
file(GLOB_RECURSE files RELATIVE ${ASSETS} ${ASSETS}/*.json ${ASSETS}/*.svg ${ASSETS}/*.png)
set(map "")
foreach(file ${files})
  string(MD5 id ${file})
  string(APPEND map "${id}Resources/${file}\n")
endforeach()
file(CONFIGURE OUTPUT ${ASSETS}/guids CONTENT "${map}" @ONLY)
