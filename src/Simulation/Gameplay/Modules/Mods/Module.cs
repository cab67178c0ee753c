using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Mods;

/// <summary>
/// Decides who is out of the match and who has won it. Each rule of winning declares losers; as soon as one player or one team is
/// left, the match is decided.
/// </summary>
public sealed partial class Module(Battle battle) : ModuleBase(battle)
{
    private readonly List<ModBase> mods = [];

    public override ModuleGroup group => ModuleGroup.Gameplay;

    public ref Values values => ref battle.currentState.gameMod.value;

    /// <summary>The seconds from the end to the results.</summary>
    internal float farewell => values.farewell > 0 ? values.farewell : battle.parameters.common.endGameTimeout;

    public override void OnLoadEnd()
    {
        foreach (var player in battle.players.players) SetIn(player, true);
        values.timeIndex = -1;
        mods.Add(new Conquest(this));
        if (battle.HasWinMode(ModType.Domination)) mods.Add(new Domination(this));
        if (battle.HasWinMode(ModType.KingOfTheHill)) mods.Add(new KingOfTheHill(this));
        if (battle.HasWinMode(ModType.TimeMod)) mods.Add(new TimeMod(this));
        // for any other kind of match there are no rules
        values.isActive = battle.parameters.common.mode is Mode.FFA or Mode.COOP;
    }

    public override void AdvanceTick(float deltaTime)
    {
        if (!values.isActive) return;
        foreach (var mod in mods) mod.AdvanceTick(deltaTime);
        CheckWinners();
    }

    public bool IsIn(Player player) => (values.playerStates & 1 << player.index) != 0;

    private void SetIn(Player player, bool isIn)
    {
        if (isIn) values.playerStates |= 1 << player.index;
        else values.playerStates &= ~(1 << player.index);
    }

    public struct Values
    {
        /// <summary>Whether the rules still decide: nobody has won yet.</summary>
        public bool isActive;

        /// <summary>One bit for each player who is still in the match.</summary>
        public int playerStates;

        /// <summary>Seconds left of a timed match.</summary>
        public float cooldown;

        /// <summary>Seconds for which everybody looks at the end; 0 for as long as usual.</summary>
        public float farewell;

        /// <summary>The last phase of speed that has begun; -1 for none.</summary>
        public int timeIndex;
    }
}
