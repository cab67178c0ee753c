// The frame clock, the windows and the texts are one for the whole program.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
