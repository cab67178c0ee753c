using VL2.Database.Map.TutorialActions;

namespace VL2.Gameplay.HUD;

/// <summary>The stars under the player's name, which are explained when the first one is full, and when one is lost.</summary>
internal sealed class MoraleHintTopics(GameplayComponent gameplay)
{
    /// <summary>The most full stars that the player has had in this match.</summary>
    private int most;

    public IEnumerable<HintTopic> FindAll()
    {
        var battle = gameplay.battle;
        if (battle.ContainsFlag(BattleFlags.NoMorale) || battle.setup.startParameters.manualMorale) return [];
        return [new("Star", () => CountStars() > 0), new("LostStar", () => CountStars() < most)];
    }

    /// <summary>The player's full stars; 0 while a lesson hides them.</summary>
    private int CountStars()
    {
        if (gameplay.hud?.IsHidden(InterfaceParts.PlayersBar) != false) return most = 0;
        var morale = gameplay.actor!.morale;
        var count = (int)morale.GetMoraleStarsCount();
        if ((morale.moraleStatus & MoraleStatus.Full) == 0) most = int.Max(most, count); // stars that a skill lends for a while can't be lost
        return count;
    }
}
