namespace VL2.Gameplay.Modules;

/// <summary>Brings a match that lasts too long to its end.</summary>
public sealed class SuddenDeathModule(Battle battle) : ModuleBase(battle)
{
    internal static bool IsNeeded(Battle battle) => !battle.setup.startParameters.suddenDeathDisabled
        && !battle.mapHeader.suddenDeathDisabled && !battle.HasMode(Battle.Mode.Editor)
        && battle.parameters.suddenDeath.GetInfo(battle.minHeroRank)?.tick >= 0;

    public float GetSpeedFactor() => battle.currentState.suddenDeath.value.speedFactor;

    public float GetFactor() => battle.currentState.suddenDeath.value.factor;

    public struct Values
    {
        public bool isSuddenDeath;
        public bool isSuddenDeathPreview;
        public bool isSuddenDeathCounter;
        public float factor;
        public float speedFactor;

        /// <summary>Which of the rules for this league was drawn; -1 for none.</summary>
        public int index;
    }
}
