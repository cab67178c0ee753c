namespace VL2.UI.Functions.LoaderFunction;

/// <summary>The windows of the function that makes the player wait.</summary>
public abstract class LoaderFunctionContainer : FunctionsContainer;
