// The whole program has only one instance of SDL, the library for windows, gamepads and sound. A test that ends it would take it away from others.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
