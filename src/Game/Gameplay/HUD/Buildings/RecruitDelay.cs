using KX.Content;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>Why fewer recruits come to a village now than it could raise.</summary>
/// <param name="reason">None where nothing holds them back.</param>
/// <param name="perMinute">So many still come.</param>
/// <param name="takenBeds">In percent of those of the whole army.</param>
internal readonly record struct RecruitDelay(LocalizationKey reason, int perMinute = 0, int takenBeds = 0)
{
    public static RecruitDelay Find(PointInfo village)
    {
        if (village.parameters.increaseTime <= 0) return default;
        var army = village.owner.army;
        if (army.GetPace() <= 0) return new("Building|AllBedsTaken");
        if (village.houseModule.isFull) return new("Building|VillageFull");
        if (!village.houseModule.CanIncreaseCount()) return default; // frozen, or becoming a tower: that is seen
        var perMinute = (int)MathF.Round(60 * village.houseModule.unitsPerSecond);
        return army.GetPace() < 1 && perMinute < BuildingStatistics.GetRecruitsPerMinute(village.parameters)
            ? new("Building|FewBeds", perMinute, (int)(100 * army.fullness))
            : default;
    }
}
