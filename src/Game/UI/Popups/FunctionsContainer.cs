namespace VL2.UI.Popups;

/// <summary>A small window that others call like a function: it reports to its caller how it ended.</summary>
public abstract class FunctionsContainer : Container;
