using Vandrix.ContentTool;

(string Name, string Arguments, string What, Func<string[], int> Run)[] verbs =
[
    ("build", "CONTENT_FOLDER BUILT_FOLDER BUNDLE_FOLDER", "makes what has changed", BuildVerb.Run),
    ("watch", "CONTENT_FOLDER BUILT_FOLDER BUNDLE_FOLDER", "does so whenever a file changes", WatchVerb.Run),
    ("check", "[FOLDER]", "reads all content and names every mistake", CheckVerb.Run),
    ("sheet", "KIND OUT_FOLDER [NAMES]", "draws pages of heroes, clips, sprites, cards or effects", SheetVerb.Run),
    ("shot", "TEMPLATE OUT_FOLDER", "draws a template at three window sizes", ShotVerb.Run),
];

Resources.Folders = [.. Resources.Folders];             // with what lies only in bundles
foreach ((string name, _, _, Func<string[], int> run) in verbs)
    if (args.Length > 0 && args[0] == name) return run(args[1..]);
foreach ((string name, string arguments, string what, _) in verbs) Console.Error.WriteLine($"content {name + " " + arguments,-48} {what}");
return 2;
