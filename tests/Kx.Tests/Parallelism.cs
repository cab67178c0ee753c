// The library has global state: pools, queues, the frame clock.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
