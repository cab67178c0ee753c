namespace VL2.Gameplay.Modules.Mods;

/// <summary>Decides who is out of the match and who has won it.</summary>
public sealed partial class Module(Battle battle) : ModuleBase(battle)
{
    public override ModuleGroup group => ModuleGroup.Gameplay;

    public ref Values values => ref battle.currentState.gameMod.value;

    public void ForceDefeat(Player player, Battle.Results.DefeatStatus reason) => throw new NotImplementedException();

    public void ForceDraw() => throw new NotImplementedException();

    public struct Values
    {
        /// <summary>The rules still decide.</summary>
        public bool isActive;

        /// <summary>One bit for each player who is still in the match.</summary>
        public int playerStates;

        /// <summary>Seconds left of a timed match.</summary>
        public float cooldown;
        public int timeIndex;
    }
}
