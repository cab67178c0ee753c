namespace VL2.UI.Popups;

/// <summary>The windows of the function that tells of a lost connection.</summary>
public abstract class OnDisconnectFunctionContainer : FunctionsContainer;
