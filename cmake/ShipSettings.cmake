# Run by the build: copies the settings SOURCE to TARGET, with the public script key of KEY_FILE filled in.

if(EXISTS ${KEY_FILE})
    file(STRINGS ${KEY_FILE} SCRIPT_PUBLIC_KEY LIMIT_COUNT 1)
endif()
configure_file(${SOURCE} ${TARGET} @ONLY)
file(TOUCH ${TARGET})
