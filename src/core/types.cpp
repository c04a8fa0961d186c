// The component types of the core: none yet.
