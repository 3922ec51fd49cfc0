using Engine.Desktop;
using Gallery;
using Vandrix;

// The same options as the game's, for the gallery's scenes.
Options options = Options.Parse(args);
InputScript? input = options.InputFile is { } file ? InputScript.Parse(File.ReadAllText(file)) : null;
if (options.DataFolder is { } data) Application.DataFolder = Path.GetFullPath(data);
options.StartServers().Use();           // texts come from there
using var game = new GameWindow(new GameSettings("Gallery", options.Width, options.Height, options.IsOffscreen, options.Frames, input));
GalleryContent.Use();
Scenes.Load(options.Scene ?? GalleryContent.Scene);
game.Run();
if (options.Shot is { } shot && game.LastPicture != null) File.WriteAllBytes(shot, game.LastPicture.EncodePng());
