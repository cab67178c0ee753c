namespace VL2.UI.Popups;

/// <summary>What kind of message a box shows. It decides on the icon.</summary>
public enum MessageType : byte { None, Info, Warning, Error }
