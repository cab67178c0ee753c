namespace VL2.UI.Popups;

/// <summary>The windows of the function that asks the player for a text.</summary>
public abstract class InputFieldFunctionContainer : FunctionsContainer;
