namespace VL2.ServerApi;

public abstract class ChatTO : ModelTO;
