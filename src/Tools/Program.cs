using Tools;

return Commands.Run(args);
