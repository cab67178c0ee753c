// The whole program has only one frame clock, one window system and one set of texts.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
