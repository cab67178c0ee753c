namespace VL2.ServerApi;

/// <summary>The base of most records that are sent between the game and its servers. Their keys are the names of their fields.</summary>
public class ModelTO;
