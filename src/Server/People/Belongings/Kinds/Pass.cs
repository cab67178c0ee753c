using KX.Content.Data;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The season's pass. It also opens more of the season's quests.</summary>
[ShortForm(nameof(levels))]
public sealed class Pass() : Unique(GiftType.EventPass)
{
    /// <summary>So many come along with it.</summary>
    public int levels;

    public override CargoTO Show(int hero = 0) => GiftTable.Make(GiftType.EventPass, ChallengesTO.BattlePass, levels);

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        base.Give(loot, hero);
        loot.Add(new PassPoints { count = levels * loot.turn.economy.seasonPass.levelPoints });
    }

    private protected override bool Has(Turn turn) => turn.person.season.hasPass;

    private protected override void Take(Turn turn)
    {
        turn.person.season.hasPass = true;
        new QuestGiver(turn).Open();
    }
}
