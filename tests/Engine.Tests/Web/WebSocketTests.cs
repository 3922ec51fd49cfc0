/*
 * Tests the engine's WebSocket against a real TCP server on loopback. Begin opens a listener on a
 * free port, Serve plays the server's part on a background task, and Connect opens the client and
 * steps the stage once. The handlers write what they hear into _heard, so a test can compare the
 * events and their order as plain strings. The client's events are expected only during a step of
 * the stage, which is why the tests step before they look.
 */
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Engine.Testing;
using ServerSocket = System.Net.WebSockets.WebSocket;

namespace Engine.Tests;

/// <summary>Real connections on loopback.</summary>
public sealed class WebSocketTests
{
    /// <summary>
    /// Written by the handlers that Connect attaches, and compared in the order of arrival.
    /// </summary>
    private readonly List<string> _heard = [];
    private Stage _stage = null!;
    private TcpListener _door = null!;
    private WebSocket _socket = null!;

    [SetUp]
    public void Begin()
    {
        // NUnit by default uses one fixture object for all its tests, so what an earlier test
        // heard has to go.
        _heard.Clear();
        _stage = new Stage();
        // Port 0 lets the system choose a free port; the tests read it back from LocalEndpoint.
        _door = new TcpListener(IPAddress.Loopback, 0);
        _door.Start();
    }

    [TearDown]
    public void End()
    {
        _socket.Dispose();
        _door.Dispose();
        _stage.Dispose();
    }

    /// <summary>One stepped frame waits for the outcome.</summary>
    private void Connect(string url)
    {
        _socket = new WebSocket(url);
        _socket.Opened += () => _heard.Add("opened");
        _socket.Received += message => _heard.Add($"{message.Length} bytes");
        _socket.Failed += _ => _heard.Add("failed");
        _socket.Closed += _ => _heard.Add("closed");
        _socket.Connect();
        // Connect itself must report nothing, not even for an address that cannot work; the
        // outcome comes with the step.
        Assert.That(_heard, Is.Empty);
        _stage.Step();
    }

    /// <summary>The server accepts one connection, and hangs up when it has done its part.</summary>
    private Task Serve(Func<ServerSocket, Task> part, X509Certificate2? certificate = null) => Task.Run(async () =>
    {
        using TcpClient client = await _door.AcceptTcpClientAsync();
        Stream stream = client.GetStream();
        // The TLS stream replaces the plain one in the same expression, so the handshake and the
        // frames below go through it.
        if (certificate is not null) await ((SslStream)(stream = new SslStream(stream))).AuthenticateAsServerAsync(certificate);
        // The reader may take more from the stream than the lines it returns. Nothing is lost,
        // since a client sends no frames before it has the answer. It is not disposed here, as
        // that would close the stream.
        var reader = new StreamReader(stream);
        string key = "";
        // An empty line ends the request's headers. A lost connection gives null, which ends the
        // loop too.
        while (await reader.ReadLineAsync() is { Length: > 0 } line)
            if (line.Split(": ") is ["Sec-WebSocket-Key", var value]) key = value;
#pragma warning disable CA5350 // The handshake is made so.
        // The client can check this answer against the key it sent.
        string accept = Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11")));
#pragma warning restore CA5350
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 101 Switching Protocols\r\nConnection: Upgrade\r\nUpgrade: websocket\r\nSec-WebSocket-Accept: {accept}\r\n\r\n"));
        // The handshake is done by hand above, so only the framing is left to this socket, in the
        // server's role.
        using var socket = ServerSocket.CreateFromStream(stream, new WebSocketCreationOptions { IsServer = true });
        await part(socket);
    });

    /// <summary>
    /// Keeps the handle from AwaitAnswer open during the step, so that the one step brings
    /// everything up to the close.
    /// </summary>
    private void StepUntilClosed()
    {
        using IDisposable wait = _socket.AwaitAnswer();
        _stage.Step();
    }

    [Test]
    public void Messages_arrive_whole_and_in_order_and_one_that_is_too_long_arrives_empty()
    {
        var got = new byte[8];
        _ = Serve(async server =>
        {
            await server.ReceiveAsync(got, default);
            // Without an end mark this is only the start of a message: its 3 bytes join the next
            // 100,000 and are heard as 100003. The message one byte above the limit is heard with
            // length 0, and the 5 bytes after it still arrive.
            await server.SendAsync(new byte[3], WebSocketMessageType.Binary, endOfMessage: false, default);
            foreach (int length in new[] { 100_000, SocketTransport.LargestMessage + 1, 5 })
                await server.SendAsync(new byte[length], WebSocketMessageType.Binary, true, default);
            await server.CloseAsync(WebSocketCloseStatus.NormalClosure, null, default);
        });
        Connect($"ws://{_door.LocalEndpoint}/");
        Assert.That(_socket.IsAlive);
        _socket.Send([1, 2, 3]);
        StepUntilClosed();
        // The connection is closed by now, so the callback gets false, and only after "closed" was
        // heard.
        _socket.Send([4], hasLeft => _heard.Add($"sent: {hasLeft}"));
        _stage.Step();
        // Three bytes were sent, so the fourth keeps its zero.
        Assert.That(got[..4], Is.EqualTo(new byte[] { 1, 2, 3, 0 }));
        Assert.That(_heard, Is.EqualTo(new[] { "opened", "100003 bytes", "0 bytes", "5 bytes", "closed", "sent: False" }));
    }

    [Test]
    public void A_server_that_dies_is_a_failure()
    {
        // The server returns after one message, and Serve then drops the connection without a
        // closing handshake.
        _ = Serve(static server => server.ReceiveAsync(new byte[8], default));
        Connect($"ws://{_door.LocalEndpoint}/");
        _socket.Send([1]);
        StepUntilClosed();
        Assert.That(_heard, Is.EqualTo(new[] { "opened", "failed", "closed" }));
    }

    [Test]
    public void Closing_takes_leave_of_the_server()
    {
        WebSocketMessageType? last = null;
        Task server = Serve(async server => last = (await server.ReceiveAsync(new ArraySegment<byte>(new byte[8]), default)).MessageType);
        Connect($"ws://{_door.LocalEndpoint}/");
        // End disposes the socket a second time, which it has to bear.
        _socket.Dispose();
        // Blocks until the server has received something, with no step in between, so Dispose
        // alone must send the close. It also makes sure that last is written before it is read.
        server.GetAwaiter().GetResult();
        _stage.Step();
        Assert.That((last, string.Join(", ", _heard)), Is.EqualTo((WebSocketMessageType.Close, "opened")));
    }

    [TestCase("ws://{0}/")]
    [TestCase("http://{0}/")]
    [TestCase("")]
    public void An_address_without_a_server_fails(string format)
    {
        // The address is read while the listener runs, because the port is known only then. The
        // last case has no placeholder and stays empty.
        string url = string.Format(format, _door.LocalEndpoint);
        _door.Stop();
        Connect(url);
        Assert.That(_heard, Is.EqualTo(new[] { "failed", "closed" }));
    }

    [Test]
    public void A_certificate_that_nobody_vouches_for_is_refused()
    {
        using var key = ECDsa.Create();
        var names = new SubjectAlternativeNameBuilder();
        names.AddIpAddress(IPAddress.Loopback);
        // The certificate names the right address and is valid for two hundred years, which leaves
        // its unknown issuer as the ground for refusal.
        var request = new CertificateRequest("CN=127.0.0.1", key, HashAlgorithmName.SHA256) { CertificateExtensions = { names.Build() } };
        using X509Certificate2 made = request.CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.UnixEpoch.AddYears(200));
        using X509Certificate2 certificate = X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pfx), null);
        _ = Serve(static _ => Task.CompletedTask, certificate);
        string reason = "";
        // Connect is not used here, since it would note only that the socket failed and not why.
        _socket = new WebSocket($"wss://{_door.LocalEndpoint}/");
        _socket.Failed += why => reason = why;
        _socket.Connect();
        _stage.Step();
        Assert.That(reason, Does.Contain("certificate"));
    }
}
