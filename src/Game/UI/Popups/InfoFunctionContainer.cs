namespace VL2.UI.Popups;

/// <summary>The windows of the function that tells the player something.</summary>
public abstract class InfoFunctionContainer : FunctionsContainer;
