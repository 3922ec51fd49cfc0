using Zt.Orv;

namespace Game.Tests;

/// <summary>How the native library's answers find who waits for them.</summary>
public sealed class CallbackTests : SdkFixture
{
    [SetUp]
    public void CreateCore() => Create();

    [Test]
    public void Handles_are_never_given_twice_and_go_with_their_very_object()
    {
        ORVCore.ResultDelegate callback = Told.Result, equal = Told.Result;
        int first = ORVCallbackHandler.RegisterCallback(callback);
        int[] handles = [first, .. new object?[] { null, callback, equal }.Select(ORVCallbackHandler.RegisterCallback)];
        Assert.That(handles, Is.EqualTo(new[] { first, -1, first + 1, first + 2 }));

        ORVCallbackHandler.UnregisterCallbackByObject(Told);
        ORVCallbackHandler.UnregisterCallbackByObject(callback);
        Assert.That(handles.Select(handle => ORVCallbackHandler.GetCallback(handle) is not null),
            Is.EqualTo(new[] { false, false, false, true }));
        Assert.That(ORVCallbackHandler.RegisterCallback(callback), Is.EqualTo(first + 3));
    }

    [TestCase("onCompleted", true, "", "void", false)]
    [TestCase("onCompleted", true, Good, "", false)]
    [TestCase("onCompleted", false, Bad, "16385", false)]
    [TestCase("onCompleted", false, "1$D$", "-1", false)]
    [TestCase("OnEventCall", false, Good, "0,0", true)]
    [TestCase("onLogout", true, Good, "", true)]
    public void Answer_that_comes_twice_reaches_only_the_callback_of_its_type(string answer, bool isVoid, string fields, string told, bool stays)
    {
        int handle = ORVCallbackHandler.RegisterCallback(isVoid
            ? new ORVCore.VoidDelegate(() => Told.Add("void"))
            : new ORVCore.ResultDelegate(Told.Result));
        Send(answer, $"{handle}${fields}");
        Send(answer, $"{handle}${fields}");
        Assert.That((string.Join(',', Told), ORVCallbackHandler.GetCallback(handle) is not null), Is.EqualTo((told, stays)));
    }

    [Test]
    public void Broken_answer_is_reported_and_leaves_the_callback_waiting()
    {
        Core.Logout(Told);
        Assert.That(() => Reply("onLogout", "1$D$x$"), Throws.Exception.Message.Contains(nameof(FormatException)));
        Reply("onLogout", Good);
        Assert.That(Told, Is.EqualTo(new[] { "0" }));
    }

    [Test]
    public void Events_go_to_the_listeners_of_their_kind()
    {
        Core.AddAfterLoginListener(Told);
        Core.AddAfterLoginListener(Told);
        Core.AddBeforeLogoutListener(Told);
        Core.RemoveAfterLoginListener(new Listener());
        foreach (string name in new[] { "onBeforeLogin", "onAfterLogin", "onBeforeLogout", "onAfterLogout" }) Send(name, "");
        Core.RemoveAfterLoginListener(Told);
        Core.RemoveAfterLoginListener(Told);
        Core.RemoveBeforeLogoutListener(Told);
        Send("onAfterLogin", "");
        Assert.That(Told, Is.EqualTo(new[] { "after login", "after login", "before logout" }));
    }

    [TestCase("1", 0)]
    [TestCase("2", 1)]
    public void Login_waits_one_frame_at_most_for_the_native_side_to_be_online(string state, int frames)
    {
        Native.Getters["orvCoreGet 1"] = state;
        Core.LoginByGuest(Told);
        Reply("onLogin", "true$1$5$1$t$" + Good);
        Assert.That((Member, Told.Count), Is.EqualTo(("True GUEST UNKNOWN 5 t", 1 - frames)));
        Stage.Step(frames);
        Assert.That(Told, Is.EqualTo(new[] { "0 True" }));
        Assert.That(Native.Calls, Is.EqualTo(new[] { "orvCoreCall 19", "orvCoreGet 1", "callWaitingCallbacks" }));
    }

    [TestCase("callWaitingCallbacks")]
    [TestCase("orvCoreGet")]
    public void Member_who_is_signed_in_is_told_so_although_the_native_side_fails_afterwards(string broken)
    {
        Core.LoginByGuest(Told);
        Native.Broken.Add(broken);
        Reply("onLogin", "true$1$5$1$t$" + Good);
        Stage.Step();
        Assert.That(Told, Is.EqualTo(new[] { "0 True" }));
        Assert.That(Stage.TakeErrors(), Has.One.Contains(broken));
        Assert.That(Native.OpenReferences, Is.Zero);
    }
}
