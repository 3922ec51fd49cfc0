using Zt.Orv.Local;
using static Vandrix.ORVCore;
using static Vandrix.ORVServiceProperties;

namespace Game.Tests;

/// <summary>The native side that is played on this machine: its members, and the failures that it can be ordered.</summary>
public sealed class LocalPlatformTests : LoginFixture
{
    private readonly SdkFixture.Listener _told = [];

    private static ORVCore Core => GetInstance()!;
    private static string Members => Path.Combine(LocalPlatform.Folder, "members.json");

    private string Ask(Action<SdkFixture.Listener> call)
    {
        _told.Clear();
        call(_told);
        Stage.Until(() => _told.Count > 0, "the platform answers");
        return _told[0];
    }

    [Test]
    public void Guest_comes_back_after_a_restart_with_a_new_ticket_that_is_written_nowhere()
    {
        ORVConfiguration.LogLevel = ORVLogLevelType.HIGH;
        Zt.Orv.ORVLog.LogLevel = Zt.Orv.LogLevelType.DEBUG;
        LogIn();
        (long member, string ticket) = (KyOrvManager.GetMemberNo(), KyOrvManager.GetTicket());
        Restart();
        Assert.That((KyOrvManager.GetMemberNo(), KyOrvManager.GetTicket()), Is.EqualTo((0, "")));
        LogIn();
        Assert.That(KyOrvManager.GetMemberNo(), Is.EqualTo(member).And.Positive);
        Assert.That(KyOrvManager.GetTicket(), Is.Not.Empty.And.Not.EqualTo(ticket));

        IEnumerable<string> files = Directory.GetFiles(Application.DataFolder, "*", SearchOption.AllDirectories).Select(File.ReadAllText);
        Assert.That(Logged, Has.Some.Contains("Login success"));
        Assert.That(Logged.Concat(files), Has.None.Contains(ticket).And.None.Contains(KyOrvManager.GetTicket()));
    }

    [TestCase("")]
    [TestCase("null")]
    [TestCase("""{"Numbers":null}""")]
    [TestCase("""{"Numbers":{"GUEST":1234""")]
    public void Damaged_members_are_put_aside_and_do_not_lock_the_login(string text)
    {
        Directory.CreateDirectory(LocalPlatform.Folder);
        File.WriteAllText(Members, text);
        Assert.That(LogIn(), Is.EqualTo("True 0 GUEST"));
        Assert.That(File.ReadAllText(Directory.GetFiles(LocalPlatform.Folder, "*.damaged").Single()), Is.EqualTo(text));
    }

    [Test]
    public void Purchases_that_wait_for_delivery_survive_a_damaged_file_and_none_of_them_stops_the_next()
    {
        const int Buyer = 5;
        string file = Path.Combine(LocalPlatform.Folder, "orders.json");
        Assert.That(LocalOrders.Add("gems60", Buyer, Buyer));
        File.WriteAllText(file, "[{");
        Assert.That((LocalOrders.Of(Buyer).Count, LocalOrders.Add("gems60", Buyer, Buyer), LocalOrders.Of(Buyer).Count),
            Is.EqualTo((1, true, 2)));
        File.WriteAllText(file, "");
        File.WriteAllText(file + ".copy", "");
        Assert.That((LocalOrders.Add("gems60", Buyer, Buyer), LocalOrders.Of(Buyer).Count), Is.EqualTo((true, 1)));
    }

    [Test]
    public void Guest_who_cannot_be_kept_is_not_signed_in()
    {
        Directory.CreateDirectory(Application.DataFolder);
        File.WriteAllText(LocalPlatform.Folder, "");
        Assert.That((LogIn(), IsLoggedIn), Is.EqualTo(("False -2130665471 GUEST", false)));
    }

    [TestCase("maintenance", 8197, ORVLaunchingState.ORV_LAUNCHINGSTATE_GAME_INSPECTION)]
    [TestCase("update", 8194, ORVLaunchingState.ORV_LAUNCHINGSTATE_CLIENT_VERSION_FAIL)]
    [TestCase("state platform_inspection", 8198, ORVLaunchingState.ORV_LAUNCHINGSTATE_PLATFORM_INSPECTION)]
    [TestCase("state 3", 0, ORVLaunchingState.ORV_LAUNCHINGSTATE_CLIENT_LATESET_VERSION_EXIST)]
    [TestCase("ban", -2130706426, ORVLaunchingState.ORV_LAUNCHINGSTATE_OK)]
    [TestCase("offline", 4097, ORVLaunchingState.ORV_LAUNCHINGSTATE_OK)]
    [TestCase("login TIMEOUT  # slow", 4098, ORVLaunchingState.ORV_LAUNCHINGSTATE_OK)]
    [TestCase("login 65537", 65537, ORVLaunchingState.ORV_LAUNCHINGSTATE_OK)]
    [TestCase("login 0x8100D001", -2130653183, ORVLaunchingState.ORV_LAUNCHINGSTATE_OK)]
    [TestCase("resume TIMEOUT", 0, ORVLaunchingState.ORV_LAUNCHINGSTATE_OK)]
    public void Order_decides_how_the_login_ends_until_it_is_taken_back(string order, int code, ORVLaunchingState state)
    {
        Trouble.Write(order);
        Assert.That((LogIn(), KyOrvManager.GetORVState().GetLaunchingState()), Is.EqualTo(($"{code == 0} {code} GUEST", state)));
        Trouble.Write();
        Assert.That(LogIn(), Is.EqualTo("True 0 GUEST"));
    }

    [Test]
    public void Order_that_is_not_understood_is_named_and_stops_nothing()
    {
        Trouble.Write("login SOMEHOW");
        Assert.That(LogIn(), Is.EqualTo("True 0 GUEST"));
        Assert.That(Stage.TakeErrors(), Has.One.Contains("\"login SOMEHOW\" is no order"));
    }

    [Test]
    public void Identity_stays_with_its_member_unless_it_is_overwritten()
    {
        Assert.That(Link(false), Is.EqualTo("4105 0"));
        long first = SignIn(ORVOAuthProviderType.GUEST);
        Assert.That(Link(false), Is.EqualTo("0 0"));
        long second = SignIn(ORVOAuthProviderType.GUEST);
        Assert.That(second, Is.Not.EqualTo(first));
        Assert.That((Link(false), SignIn(ORVOAuthProviderType.GOOGLE)), Is.EqualTo(($"1310829 {first}", first)));
        Assert.That((SignIn(ORVOAuthProviderType.GUEST), Link(true), SignIn(ORVOAuthProviderType.GOOGLE)),
            Is.EqualTo((second, $"0 {first}", second)));

        string Link(bool overwrite) => Ask(told => Core.RequestMappingToAccount(ORVMappingType.GOOGLE, overwrite, told));
    }

    [Test]
    public void Member_outlives_a_logout_but_no_withdrawal_reset_or_new_number()
    {
        long member = SignIn(ORVOAuthProviderType.FACEBOOK);
        Assert.That((Ask(Core.Logout), IsLoggedIn, SignIn(ORVOAuthProviderType.FACEBOOK)), Is.EqualTo(("0", false, member)));
        var members = new List<long> { SignIn(ORVOAuthProviderType.GUEST) };
        foreach (Action<SdkFixture.Listener> end in new Action<SdkFixture.Listener>[] { Core.WithdrawAccount, Core.ResetAccount, Core.ChangeGuestMemberNo })
        {
            Assert.That(Ask(end), Is.EqualTo("0"));
            members.Add(SignIn(ORVOAuthProviderType.GUEST));
        }
        Assert.That(members, Is.Unique);
    }

    [Test]
    public void Event_after_a_login_comes_when_the_caller_has_been_told()
    {
        Core.AddAfterLoginListener(_told);
        Ask(Core.LoginByGuest);
        Core.RemoveAfterLoginListener(_told);
        Assert.That(_told, Is.EqualTo(new[] { "0 True", "after login" }));
    }

    [Test]
    public void Configuration_is_read_as_it_was_written()
    {
        (ORVConfiguration.TimeoutHTTP, ORVConfiguration.UsePush) = (9000, true);
        Assert.That((ORVConfiguration.TimeoutHTTP, ORVConfiguration.TimeoutTCP, ORVConfiguration.UsePush, ORVConfiguration.UseUiForMaintenance), Is.EqualTo((9000, 0, true, false)));
        Assert.That((ORVConfiguration.LaunchingZone, ORVConfiguration.LogLevel, ORVConfiguration.StoreId),
            Is.EqualTo((ORVLaunchingZoneType.REAL_VOMLE, ORVLogLevelType.LOW, "GG")));
    }

    private long SignIn(ORVOAuthProviderType provider)
    {
        Assert.That(Ask(told => Core.Login(provider, told)), Is.EqualTo("0 True"));
        return MemberNo;
    }
}
