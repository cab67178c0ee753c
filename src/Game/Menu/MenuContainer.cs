using VL2.UI;

namespace VL2.Menu;

/// <summary>The menu and what it leads to.</summary>
public abstract class MenuContainer : Container;
