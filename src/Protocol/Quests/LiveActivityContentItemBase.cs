namespace VL2.ServerApi;

public abstract class LiveActivityContentItemBase : ModelTO;
