using Engine.Desktop;
using Gallery;
using Servers;
using Vandrix;

// The same options as the game's, for the gallery's scenes.
Options options = Options.Parse(args);
InputScript? input = options.InputFile is { } file ? InputScript.Parse(File.ReadAllText(file)) : null;
if (options.DataFolder is { } data) Application.DataFolder = Path.GetFullPath(data);
using var servers = new LocalServers();                 // texts come from there
(YbAssetBundleLoaderEx.Instance.ServerBaseUrl, YbAssetBundleLoaderEx.Instance.IsApplicationReady) = (servers.ContentAddress, true);
using var game = new GameWindow(new GameSettings("Gallery", options.Width, options.Height, options.IsOffscreen, options.Frames, input));
GalleryContent.Use();
Scenes.Load(options.Scene ?? GalleryContent.Scene);
game.Run();
if (options.Shot is { } shot && game.LastPicture != null) File.WriteAllBytes(shot, game.LastPicture.EncodePng());
