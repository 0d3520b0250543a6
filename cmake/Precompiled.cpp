// Holds the precompiled header; also keeps a library without sources valid.
