using KX.Content;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Matches;

/// <summary>Tips for those who wait, one after the other.</summary>
internal sealed class TipsComponent : TextComponent
{
    /// <summary>Seconds to read one.</summary>
    private const float TipTime = 7;

    private readonly TipsInfo? tips = DatabaseManager.GetFilteredFirst<TipsInfo>();
    private readonly int victories = MatchesManager.instance.victories;
    private float age;
    private int shown;

    public TipsComponent() => tips?.Shuffle(victories);

    /// <param name="map">Where the match will be. As long as nobody knows it, players hear how to pass the time.</param>
    public void SetMap(MapHeader? map)
    {
        if (map == null) Show("Waiting|Flight");
        else Show(tips?.GetTip(map, victories)?.Write());
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        age += elapsed;
        if (age >= TipTime) Show(tips?.GetTip(shown++, victories)?.Write());
    }

    private void Show(LocalizationKey tip)
    {
        age = 0;
        SetText(tip);
    }
}
