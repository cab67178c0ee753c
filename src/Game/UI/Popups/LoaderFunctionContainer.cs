namespace VL2.UI.Popups;

/// <summary>The windows of the function that makes the player wait.</summary>
public abstract class LoaderFunctionContainer : FunctionsContainer;
