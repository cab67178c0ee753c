namespace VL2.Gameplay;

public sealed partial class Battle
{
    /// <summary>Builds the match: its players, buildings and ways.</summary>
    public void Load()
    {
        advanceTick = true;
        foreach (var module in moduleList) module.OnLoadBegin();
        foreach (var module in moduleList) module.OnLoadEnd();
        advanceTick = false;
    }
}
