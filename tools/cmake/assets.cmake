# Pictures, sounds, letters and texts, made from the sources in the folders they belong to.
add_custom_target(assets)
