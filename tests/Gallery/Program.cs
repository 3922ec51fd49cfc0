/*
 * Starts the gallery from the command line: options, texts and language come first, then the
 * window, and last the scene. The order matters, since the scene can be loaded only after
 * GalleryContent.Use has added its folder.
 */
using Engine.Desktop;
using Gallery;
using Vandrix;

// The same options as the game's, for the gallery's scenes.
Options options = Options.Parse(args);
InputScript? input = options.InputFile is { } file ? InputScript.Parse(File.ReadAllText(file), LabelTexts.TextOf) : null;
if (options.DataFolder is { } data) Application.DataFolder = Path.GetFullPath(data);
KyLanguageDefine.languageId = options.Language ?? SharedSettings.Current.Language;
(options.Server ?? options.StartServers()!.Addresses).Use();           // texts come from there
using var game = new GameWindow(new GameSettings("Gallery", options.Width, options.Height, options.IsOffscreen, options.Frames, input));
using WalkWatch? walk = input?.Walk is { } lines ? new WalkWatch(lines, options.InputFile!) : null;
if (walk is not null) game.Drawn += walk.Look;
GalleryContent.Use();
Scenes.Load(options.Scene ?? GalleryContent.Scene);
game.Run();
// The picture is there only after Run has returned, and is written only if a file was asked for.
if (options.Shot is { } shot && game.LastPicture != null) File.WriteAllBytes(shot, game.LastPicture.EncodePng());
// The walk's result becomes the exit code; without a walk it is 0.
return walk?.Finish() ?? 0;
