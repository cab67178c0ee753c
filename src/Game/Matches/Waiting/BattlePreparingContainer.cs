using VL2.UI;

namespace VL2.Matches;

/// <summary>The screens between the choice of a match and its start.</summary>
public abstract class BattlePreparingContainer : Container;
