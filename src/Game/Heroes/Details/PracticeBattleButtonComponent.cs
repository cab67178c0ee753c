using KX.Engine;
using Stage.Drawing;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers;

namespace VL2.Heroes;

/// <summary>Starts a practice battle with a hero.</summary>
internal sealed class PracticeBattleButtonComponent : ButtonComponent
{
    public PracticeBattleButtonComponent(Pictures pictures)
    {
        SetText("Hero|Try");
        SetIcon("icon/sword");
        SetCallback(() => Training.Begin(pictures, hero!));
    }

    public HeroInfo? hero { get; set; }
}

/// <summary>Starts an offline practice battle against an easy opponent. Any hero can be used, even those that the player doesn't have yet.</summary>
public static class Training
{
    public static void Begin(Pictures pictures, HeroInfo hero)
    {
        var map = DatabaseManager.instance.matches.FindMap(hero.trainingMapId)!;
        var parameters = new OfflineMatchDeck(hero).ToParameters(map);
        parameters.aiComplexity = AIComplexity.Easy;
        var match = LocalPlayerSeat.Take(map, GlobalRandom.Range(1, int.MaxValue), parameters, new() { id = LocalPlayerIds.UserId });
        MatchLauncher.Enter(pictures, MatchFactory.Create(map, match, parameters));
    }
}
