// A match lives in statics (its pools, later itself), so two tests at once would disturb each other.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
