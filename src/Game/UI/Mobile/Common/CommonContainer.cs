namespace VL2.UI.Mobile.Common;

/// <summary>Pages that can be reached from everywhere.</summary>
public abstract class CommonContainer : MobileContainer;
