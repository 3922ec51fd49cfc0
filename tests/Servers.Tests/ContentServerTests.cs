using System.Net;
using System.Net.Sockets;
using System.Text;
using Servers.Content;
using Servers.Http;
using WebRequest = Engine.WebRequest;

namespace Servers.Tests;

/// <summary>The game gets its content over a real connection.</summary>
public sealed class ContentServerTests
{
    private TemporaryData _data = null!;
    private Stage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _data = new TemporaryData();
        _stage = new Stage();
    }

    [TearDown]
    public void End()
    {
        _stage.Dispose();
        _data.Dispose();
    }

    private void Publish(params PackedBundle[] bundles)
    {
        string folder = Path.Combine(_data.Root, "bundles");
        Directory.CreateDirectory(folder);
        foreach ((string name, byte[] bytes) in ContentPack.Write(bundles, SharedSettings.Current.AssetKey, isEncrypted: true))
            File.WriteAllBytes(Path.Combine(folder, name), bytes);
    }

    private WebRequest Request(string url, string method = "GET", byte[]? body = null)
    {
        var request = new WebRequest(url, method, body);
        request.Send();
        _stage.Until(() => request.IsDone, "the request has ended");
        return request;
    }

    [Test]
    public void An_asset_comes_from_the_server_s_folder()
    {
        byte[] large = new byte[3 << 20];
        new Random(1).NextBytes(large);
        Publish(new PackedBundle("heroes", [(ContentPack.Root + "Hero/an00.bytes", large)]) { IsEncrypted = true });
        using var servers = new LocalServers(Path.Combine(_data.Root, "bundles"));
        servers.Addresses.Use();
        TextAsset? asset = null;
        YbAssetBundleLoaderEx.LoadAssetAsObservable<TextAsset>("Hero/an00", false).Subscribe(loaded => asset = loaded);
        _stage.Until(() => asset != null, "the asset is there");
        Assert.That(asset!.Bytes, Is.EqualTo(large));
    }

    [TestCase("../secret.txt")]
    [TestCase("..%2Fsecret.txt")]
    [TestCase("%2E%2E/secret.txt")]
    [TestCase("//etc/passwd")]
    [TestCase("none")]
    public void Nothing_outside_the_folder_is_handed_out(string name)
    {
        Publish();
        File.WriteAllText(Path.Combine(_data.Root, "secret.txt"), "secret");
        using var servers = new LocalServers(Path.Combine(_data.Root, "bundles"));
        Assert.That(Request($"{servers.Addresses.Content}/android/{name}").ResponseCode, Is.EqualTo(404));
        Assert.That(new ContentServer(Path.Combine(_data.Root, "bundles")).Answer(new HttpCall("GET", $"{ContentServer.Root}/android/{Uri.UnescapeDataString(name)}", [])).Code, Is.EqualTo(404));
        Assert.That(Request($"{servers.Addresses.Content}/android/manifest_crc.txt?t=1").Text, Does.Match("^@[0-9a-f]{40}$"));
    }

    private sealed class Echo : IHttpService
    {
        public HttpAnswer Answer(HttpCall call) =>
            call.Path == "/fail"
                ? throw new InvalidOperationException("broken")
                : new HttpAnswer(200, [.. Encoding.UTF8.GetBytes(call.Method + call.Path), .. call.Body]);
    }

    [Test]
    public void Requests_follow_each_other_and_may_carry_much()
    {
        using var server = new HttpServer();
        server.Start(new Echo());
        byte[] body = new byte[200_000];
        new Random(2).NextBytes(body);
        for (int i = 0; i < 3; i++)
            Assert.That(Request(server.Address + "/ü", "PUT", body).Data, Is.EqualTo(Encoding.UTF8.GetBytes("PUT/ü").Concat(body)));
        Assert.That(Request(server.Address + "/fail").ResponseCode, Is.EqualTo(500));
        Assert.That(_stage.TakeErrors(), Has.Length.EqualTo(1));
        var memory = new MemoryTransport(new Dictionary<string, IHttpService> { ["http://test"] = new Echo() });
        using var request = new WebRequest("http://test/a%20b?c", "PUT", [65]);
        memory.Send(request);
        _stage.Step();
        Assert.That(request.Text, Is.EqualTo("PUT/a bA"));
    }

    [TestCase("HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\nhalf")]
    [TestCase("")]
    public void An_answer_that_breaks_off_is_none(string answer)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        _ = Task.Run(async () =>
        {
            while (true)
            {
                using TcpClient client = await listener.AcceptTcpClientAsync();
                _ = await client.GetStream().ReadAsync(new byte[4096]);
                await client.GetStream().WriteAsync(Encoding.ASCII.GetBytes(answer));
            }
        });
        WebRequest request = Request($"http://{listener.LocalEndpoint}/");
        Assert.That(request.IsNetworkError);
        Assert.That(request.Error, Does.StartWith("Received no data in response"));
    }
}
