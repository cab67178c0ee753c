using Server.Web;

return ServerProgram.Run(args, ServerOptions.Help, arguments =>
{
    var options = ServerOptions.Read(arguments);
    return new(options, options.folder, () => RunningServer.TryStart(options));
});
