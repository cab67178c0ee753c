namespace VL2.UI.BattlePreparing;

/// <summary>The screens between the choice of a match and its start.</summary>
public abstract class BattlePreparingContainer : Container;
