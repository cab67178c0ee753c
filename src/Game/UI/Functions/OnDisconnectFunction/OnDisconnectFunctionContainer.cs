namespace VL2.UI.Functions.OnDisconnectFunction;

/// <summary>The windows of the function that tells of a lost connection.</summary>
public abstract class OnDisconnectFunctionContainer : FunctionsContainer;
