// The library behind windows, gamepads and sound is one for the whole program: a test that ends it would take it away from others.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
