namespace Stage.Windows;

/// <summary>Tells components of one class apart within a layout.</summary>
public enum Tag : byte { None, Tag1, Tag2, Tag3, Tag4, Tag5, Tag6, Tag7, Tag8, Tag9, Tag10, Tag11, Tag12 }
