namespace VL2.UI.Functions.InputFieldFunction;

/// <summary>The windows of the function that asks the player for a text.</summary>
public abstract class InputFieldFunctionContainer : FunctionsContainer;
