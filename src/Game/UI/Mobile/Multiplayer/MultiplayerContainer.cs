namespace VL2.UI.Mobile.Multiplayer;

/// <summary>The screens around matches.</summary>
public abstract class MultiplayerContainer : MobileContainer;
