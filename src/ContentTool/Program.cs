using Vandrix.ContentTool;

return args is ["build", ..] ? BuildVerb.Run(args[1..]) : 2;
