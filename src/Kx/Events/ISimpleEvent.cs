namespace KX.Events;

/// <summary>Marks every kind of event.</summary>
public interface ISimpleEvent;
