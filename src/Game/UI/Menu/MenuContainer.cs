namespace VL2.UI.Menu;

/// <summary>The menu and what it leads to.</summary>
public abstract class MenuContainer : Container;
