namespace VL2.ServerApi;

/// <summary>The base of most records that are sent between the game and its servers.</summary>
public class ModelTO;
