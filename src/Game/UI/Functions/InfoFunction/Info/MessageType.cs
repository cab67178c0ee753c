namespace VL2.UI.Functions.InfoFunction.Info;

/// <summary>What kind of message a box shows. It decides on the icon.</summary>
public enum MessageType : byte { None, Info, Warning, Error }
