using VL2.UI.Popups;

namespace VL2.User;

/// <summary>Pages that can be reached from everywhere.</summary>
public abstract class CommonContainer : MobileContainer;
