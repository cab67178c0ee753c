using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;

namespace VL2.Heroes;

/// <summary>Knows all heroes, and which of them the player leads into the next match.</summary>
public sealed class HeroesManager : BaseManager<HeroesManager>
{
    private const string ChosenKey = "Matches.Hero";

    private HeroInfo? choice;

    /// <summary>In the order in which players come to know them.</summary>
    public static IReadOnlyList<HeroInfo> GetItems() => [.. DatabaseManager.GetFiltered<HeroInfo>().OrderBy(hero => hero.orderIndex)];

    /// <summary>A level beyond the last counts as the last.</summary>
    public static HeroInfo? GetInfo(int clientId, int level = 1)
    {
        var hero = DatabaseManager.GetFilteredFirst<HeroInfo>(hero => hero.clientId == int.Max(clientId, 1));
        return hero?.levels is { Length: > 0 } levels ? levels[int.Clamp(level - 1, 0, levels.Length - 1)] ?? hero : hero;
    }

    public HeroInfo chosen
    {
        get => choice ??= GetInfo(PlayerPrefs.GetInt(ChosenKey, 1)) ?? GetItems()[0];
        set => PlayerPrefs.SetInt(ChosenKey, (choice = value).clientId);
    }
}
