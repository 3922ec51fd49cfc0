/*
 * Puts a stage, a scripted native library and the SDK's plugin controller in place before each
 * test. Calls that the SDK makes go out through GetClass and Reference.Call, which notes the
 * method, the arguments and the handle. A test answers with Reply or Send, which post a payload to
 * the controller's object by its name and then step the stage. Listener turns the callbacks into
 * lines of text to compare. Create and SignIn bring the core further where a test needs it.
 */
using Melko.Social;
using Zt.Orv;

namespace Game.Tests;

/// <summary>The SDK's game side, and a native library that does only what the test tells it to.</summary>
public abstract class SdkFixture
{
    /// <summary>Results, as they end a payload.</summary>
    private protected const string Good = "1$D$0$0$2$ok$", Bad = "1$D$16385$2$2$no$";

    private protected Stage Stage { get; private set; } = null!;
    private protected ScriptedNative Native { get; private set; } = null!;
    private protected Listener Told { get; private set; } = null!;
    private protected static ORVCore Core => ORVCore.GetInstance()!;
    /// <summary>
    /// The login state in one line for a single comparison. A null or empty ticket leaves a space
    /// at the end, which TrimEnd takes away.
    /// </summary>
    private protected static string Member => $"{ORVCore.IsLoggedIn} {Core.GetLoginType()} {OrvCoreImpl.Instance.core.LoginExtraType} {ORVCore.MemberNo} {ORVCore.Ticket}".TrimEnd();

    [SetUp]
    public void Begin()
    {
        (Stage, Told) = (new Stage(), new Listener());
        Native = new SceneObject("Native").AddComponent<ScriptedNative>();
        // Send addresses this object as "Sdk", so the name must be the same in both places.
        new SceneObject("Sdk").AddComponent<ORVEnginePluginController>();
    }

    [TearDown]
    public void End() => Stage.Dispose();

    private protected void Create()
    {
        Assert.That(ORVCore.CreateInstance(launchingZone: null));
        // Drops the calls logged during creation, so that a test sees only its own.
        Native.Calls.Clear();
    }

    private protected void Send(string answer, string payload)
    {
        MainThread.SendMessage("Sdk", answer, payload);
        Stage.Step();
    }

    /// <summary>Answers the last call.</summary>
    private protected void Reply(string answer, string fields) => Send(answer, $"{Native.Handle}${fields}");

    /// <summary>As member 77 with the ticket "old", through Google.</summary>
    private protected void SignIn()
    {
        ORVCore.Login("Google", null, null);
        // Reply puts the handle of the last call in front: with handle 5 the payload is
        // 5$true$8$77$3$old$1$D$0$0$2$ok$.
        Reply("onLogin", "true$8$77$3$old$" + Good);
        Native.Calls.Clear();
    }

    internal sealed class ScriptedNative : Component, INativeLibrary, IFacebookKit
    {
        /// <summary>Method, number and message, without the handle.</summary>
        public List<string> Calls { get; } = [];

        /// <summary>By method and number.</summary>
        public Dictionary<string, string?> Getters { get; } = new() { ["orvCoreGet 0"] = "true", ["orvCoreGet 1"] = "1" };
        /// <summary>
        /// Method names without a number; a call to one of them throws and is not logged.
        /// </summary>
        public HashSet<string> Broken { get; } = [];
        public int Handle { get; private set; }
        /// <summary>
        /// References made and not yet disposed, those from getInstance included; zero means that
        /// all were given back.
        /// </summary>
        public int OpenReferences { get; private set; }

        public (bool IsCancelled, string? Error, string? Token) Facebook { get; set; } = (false, null, "fb");
        public bool IsInitialized => true;
        public string? AccessToken { get; private set; }

        public INativeObject GetClass(string name) => new Reference(this);
        public void Init(Action completed) => completed();
        public void LogOut() => AccessToken = null;
        public void PayOnCanvas(string productUrl, string action, string requestId, Action<string?, string?> answered) =>
            answered(null, requestId);

        public void LogIn(List<string> readPermissions, Action<bool, string?> answered)
        {
            // The token is there before the answer, so the callback can read it. It is set for a
            // cancelled or failed login too.
            AccessToken = Facebook.Token;
            answered(Facebook.IsCancelled, Facebook.Error);
        }

        private sealed class Reference : INativeObject
        {
            private readonly ScriptedNative _native;

            public Reference(ScriptedNative native) => (_native = native).OpenReferences++;
            public void Dispose() => _native.OpenReferences--;

            public object? Call(string method, params object?[] arguments)
            {
                if (_native.Broken.Contains(method)) throw new NativeCallException(method);
                if (method == "getInstance") return new Reference(_native);
                // Takes the handle out of a call with three arguments and an int in the middle:
                // (0, 5, "x") sets Handle to 5 and is logged with "0 x".
                if (arguments is [var key, int handle, var message]) (_native.Handle, arguments) = (handle, [key, message]);
                _native.Calls.Add($"{method} {string.Join(' ', arguments)}".TrimEnd());
                // Looked up without the handle, so "orvCoreGet" with 1 gives "1". An unknown key
                // gives null, and without arguments the key ends in a space.
                return _native.Getters.GetValueOrDefault($"{method} {arguments.FirstOrDefault()}");
            }
        }
    }

    /// <summary>Every kind of callback: writes down the code and what came with it.</summary>
    internal sealed class Listener : List<string>, ORVCore.ORVResumeCB, ORVCore.ORVLogoutCB, ORVCore.ORVResetAccountCB, ORVCore.ORVWithdrawAccountCB, ORVCore.ORVRequestMappingToAccountCB,
        ORVCore.ORVReMappingAndMemberNoCB, ORVCore.ORVRequestServerUTCCB, ORVCore.ORVRequestChangeGuestMemberNoCB, ORVCore.ORVAfterLoginListener, ORVCore.ORVBeforeLogoutListener
    {
        public void Result(ORVResult result) => Add($"{result.GetCode()}");
        /// <summary>
        /// Null data still leaves the space after the code.
        /// </summary>
        public void Data(ORVResult result, string? data) => Add($"{result.GetCode()} {data}");
        public void OnLogin(ORVResult result, bool isPlayable) => Data(result, $"{isPlayable}");
        public void OnLogout(ORVResult result) => Result(result);
        public void OnAccountReset(ORVResult result) => Result(result);
        public void OnAccountWithdraw(ORVResult result) => Result(result);
        public void OnIdpIDMap(ORVResult result) => Result(result);
        public void OnIdpIDMap(ORVResult result, long prevMemberNo) => Data(result, $"{prevMemberNo}");
        public void OnServerUTCReceive(DateTime serverTime, ORVResult result) => Data(result, $"{serverTime:s}");
        public void OnChangeGuestMemberNo(ORVResult result) => Result(result);
        public void OnAfterLogin() => Add("after login");
        public void OnBeforeLogout() => Add("before logout");
    }
}
