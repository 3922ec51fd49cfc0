using System.Text;

namespace Game.Tests;

/// <summary>An empty world and a content server in memory. What the machine keeps lies in a folder of the test's own.</summary>
internal sealed class ContentStage : IDisposable
{
    public const string Server = "http://content.test/tw_assetbundles", Platform = Server + "/android/";
    private readonly TemporaryData _data = new();
    private readonly IWebTransport _transportBefore = WebRequest.Transport;

    public ContentStage(Stage? stage = null)
    {
        Stage = stage ?? new();
        WebRequest.Transport = Web;
        Loader = NewLoader();
    }

    public Stage Stage { get; private set; }
    public TestWeb Web { get; } = new();
    public YbAssetBundleLoaderEx Loader { get; private set; }

    public static PackedBundle Bundle(string name, params string[] texts) =>
        new(name, [.. texts.Select(text => ($"{ContentPack.Root}{text}.txt", Encoding.UTF8.GetBytes($"{text} of {name}")))]);

    /// <summary>What the server hands out from now on.</summary>
    public void Publish(bool isEncrypted, params PackedBundle[] bundles)
    {
        Web.Files.Clear();
        foreach ((string name, byte[] bytes) in ContentPack.Write(bundles, SharedSettings.Current.AssetKey, isEncrypted))
            Web.Files[Platform + name] = bytes;
    }

    public void Publish(params PackedBundle[] bundles) => Publish(false, bundles);

    /// <summary>The server hands out the game's own content, as it was built.</summary>
    public void PublishBuilt()
    {
        foreach (string file in Directory.EnumerateFiles(Path.Combine(Resources.Folders[1], "../bundles")))
            Web.Files[Platform + Path.GetFileName(file)] = File.ReadAllBytes(file);
    }

    /// <summary>The game knows what was published last.</summary>
    public void Prepare()
    {
        Loader.SetDirty(false);
        Answer<System.Reactive.Unit> answer = Ask(Loader.PrepareAsObservable(false));
        Stage.Until(() => answer.IsOver, "the preparation has ended");
    }

    public void Step(int frames = 1) => Stage.Step(frames);

    /// <summary>The program ends and begins again on the same machine.</summary>
    public void Restart()
    {
        Application.TellQuit();
        Stage.Dispose();
        Stage = new Stage();
        Web.Requests.Clear();
        Loader = NewLoader();
    }

    public Answer<T> Ask<T>(IObservable<T> stream) => new(stream);

    public Answer<TextAsset?> Load(string name, bool useMemoryCache = true) =>
        Ask(YbAssetBundleLoaderEx.LoadAssetAsObservable<TextAsset>(name, useMemoryCache));

    /// <summary>The text of an asset that is there within some frames.</summary>
    public string? TextOf(string name, bool useMemoryCache = true)
    {
        Answer<TextAsset?> answer = Load(name, useMemoryCache);
        Stage.Until(() => answer.IsOver, $"{name} has been loaded");
        TextAsset? asset = answer.Values.Single();
        return asset == null ? null : asset.Text;
    }

    public void Dispose()
    {
        WebRequest.Transport = _transportBefore;
        try { Stage.Dispose(); }
        finally { _data.Dispose(); }
    }

    private static YbAssetBundleLoaderEx NewLoader()
    {
        YbAssetBundleLoaderEx loader = YbAssetBundleLoaderEx.Instance;
        (loader.ServerBaseUrl, loader.IsApplicationReady) = (Server, true);
        return loader;
    }
}
