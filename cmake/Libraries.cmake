# The system libraries, all from the Debian packages in packages.txt.

find_package(PkgConfig REQUIRED)

# Makes the target PkgConfig::<name>, without the package's feature macros: they would void the precompiled header.
function(selvarn_find name)
    pkg_check_modules(${name} REQUIRED IMPORTED_TARGET ${ARGN})
    get_property(options TARGET PkgConfig::${name} PROPERTY INTERFACE_COMPILE_OPTIONS)
    list(FILTER options EXCLUDE REGEX "^-D_")
    set_property(TARGET PkgConfig::${name} PROPERTY INTERFACE_COMPILE_OPTIONS ${options})
endfunction()

selvarn_find(SDL sdl2 SDL2_image SDL2_mixer)
selvarn_find(Gles glesv2)
selvarn_find(FreeType freetype2)
selvarn_find(Curl libcurl)
selvarn_find(Zlib zlib)
selvarn_find(Zstd libzstd)
selvarn_find(Crypto libcrypto)
selvarn_find(Zip libzip)
selvarn_find(PugiXml pugixml)
selvarn_find(Lua lua5.4-c++)
selvarn_find(Secret libsecret-1)
selvarn_find(SQLite sqlite3)
selvarn_find(Rsvg librsvg-2.0)
selvarn_find(OpenCC opencc)

find_package(Boost 1.81 REQUIRED COMPONENTS json)
find_package(fmt REQUIRED)
find_package(spdlog REQUIRED)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)
