namespace VL2.UI.Popups;

/// <summary>A screen made for phones and small windows, as opposed to those for a television and a gamepad.</summary>
public abstract class MobileContainer : Container;
