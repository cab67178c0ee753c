using Server.Economy;

namespace Server.People;

/// <summary>The next steps on the roads of events.</summary>
internal sealed class EventStepShelf() : RoadStepShelf(5500)
{
    protected override IEnumerable<(int id, RoadStepPack pack)> GetPacks(int number, RoadStepOffer offer) => [(start + number, offer)];
}

/// <summary>Larger packs of steps on the roads of events.</summary>
internal sealed class RoadStepPackShelf() : RoadStepShelf(11_000_000)
{
    /// <summary>How many packs one event can have.</summary>
    private const int MaxPacks = 100;

    protected override IEnumerable<(int id, RoadStepPack pack)> GetPacks(int number, RoadStepOffer offer)
        => offer.packs.Select((pack, index) => (start + number * MaxPacks + index, pack));
}
