using common;
using Main.CacheData;
using Main.Competition;
using Main.Windows;
using Network.WebSocket;
using static Vandrix.TEXT_ID_MAIN;

namespace Game.Tests;

/// <summary>The form for a competition, its prizes, and what is remembered of both.</summary>
public sealed class CompetitionFormTests : CompetitionFixture
{
    private static CompeCreateView Form => Menus.m_viewCreate;
    private static CompeSelectPrize Prizes => WindowsManager.Instance.Get<CompeSelectPrize>()!;

    private static CompePrizeItem Prize(int id) => Prizes.m_prizeList.DataSource.Single(row => row.CompeRewardRecord?.id == id);

    private static IEnumerable<int> OpenStarts() => Form.m_dropEntryTime.Options
        .Select(static option => Form.GetEntryTimeInfo(option.Label)!.Data)
        .Where(static start => start.CanEntry)
        .Select(static start => start.Time);

    private void Open(List<CompeInfoItem> others, structure.MaintenanceData? maintenance)
    {
        Menus.ShowCreate(aIsStack: true, others, maintenance);
        Player.Walk("until CompeCreateView/Prizes\nwait 30");
    }

    [Test]
    public void A_start_is_open_as_long_as_few_start_so_late_and_the_servers_run()
    {
        Player.Walk(ToList);
        List<CompeInfoItem> many = [.. Enumerable.Range(1, 20).Select(static id => new CompeInfoItem(Room(id, 45)))];
        structure.MaintenanceData Maintenance(int from, int to) =>
            new() { maintenanceFlg = 1, maintenanceStartTime = Now + 60 * from, maintenanceEndTime = Now + 60 * to };

        // Starts are offered in 10, 30, 60 and 120 minutes. The battles last 30 minutes, and the results take 5 more.
        (List<CompeInfoItem> Others, structure.MaintenanceData? Maintenance, int[] Open)[] cases =
        [
            ([], null, [10, 30, 60, 120]),
            (many, null, [60, 120]),
            (many[1..], null, [10, 30, 60, 120]),
            ([], Maintenance(70, 90), [10, 30]),
            ([], Maintenance(60, 90), [10]),
            ([], Maintenance(-5, 5), []),
            ([], Maintenance(-55, -5), [10, 30, 60, 120]),
        ];
        foreach ((int i, (List<CompeInfoItem> others, structure.MaintenanceData? maintenance, int[] open)) in cases.Index())
        {
            Open(others, maintenance);
            Assert.That(OpenStarts(), Is.EqualTo(open), $"case {i}");
            Player.Walk("tap ButtonClose\nwait 30");
        }
    }

    [Test]
    public void The_form_and_its_prizes_are_there_again_after_a_restart()
    {
        Player.Walk(ToForm + """
            tap NameInput
            type Evening cup
            tap CommentInput
            type Hello
            """);
        Form.m_dropCompeTime.Value = 2;
        Form.m_dropEntryTime.Value = 3;
        Form.m_dropRankMin.Value = 5;
        Form.m_dropRankMax.Value = 2;
        Assert.That(Form.m_dropRankMin.Value, Is.EqualTo(2), "the lowest rank follows the highest down");
        Player.Walk("""
            tap CompeCreateView/Prizes
            until CompeSelectPrize/Submit
            wait 20
            tap @MAIN.TX_COMPE_REWARD_JOIN/Next
            tap @MAIN.TX_COMPE_REWARD_BEST/Check
            tap CompeSelectPrize/Submit
            gone CompeSelectPrize
            tap ButtonClose
            wait 30
            """);
        string saved = KySave.LoadHomeCompeCreateSettings();
        Assert.That(saved, Is.EqualTo(
            """{"Name":"Evening cup","Comment":"Hello","IsJoinOwner":true,"Pass":"","CompeTime":90,"EntryTime":120,"""
            + """ "TeamDivision":1,"RankMin":5,"RankMax":5,"Capacity":12}""".TrimStart()));
        byte[] prizes = KySave.LoadHomeCompeCreatePrizeList()!.array!;
        Assert.That(Convert.ToHexString(prizes), Is.EqualTo("0A0408651001" + "0A020866" + "0A0308C901"),
            "an entry for each, without zeros");

        Player.Restart();
        Player.Walk("until ButtonBattle\nwait 60\n" + ToForm);
        Assert.That(
            (Form.m_inputName.Text, Form.m_inputComment.Text, Form.m_dropCompeTime.Value, Form.m_dropEntryTime.Value,
                Form.m_dropRankMax.Value),
            Is.EqualTo(("Evening cup", "Hello", 2, 3, 2)));
        Assert.That((Prize(ForJoining).SelectedReward!.Index, Prize(ForTheBest).IsCheck, Form.m_txtCost.Text), Is.EqualTo((1, true, "40")));

        KySave.SaveHomeCompeCreateSettings("{damaged");
        Player.Restart();
        Player.Walk("until ButtonBattle\nwait 60\n" + ToForm);
        Assert.That((Form.m_inputName.Text, Form.m_dropCompeTime.Value), Is.EqualTo(("", 0)));
    }

    [Test]
    public void Prizes_that_are_not_confirmed_are_taken_back()
    {
        Player.Walk(ToForm + """
            tap CompeCreateView/Prizes
            until CompeSelectPrize/Submit
            wait 20
            tap @MAIN.TX_COMPE_REWARD_JOIN/Next
            tap @MAIN.TX_COMPE_REWARD_BEST/Check
            """);
        Assert.That(Prizes.m_txtCost.Text, Is.EqualTo("40"));
        Assert.That(Prizes.m_prizeList.GetCompeRewardList().Select(static prize => (prize.id, prize.rewardIndex)),
            Is.EqualTo(new[] { (ForJoining, 1), (ForWinning, 0), (ForTheBest, 0) }));
        Player.Walk("tap CompeSelectPrize/Close\ngone CompeSelectPrize\nwait 10");
        Assert.That((Form.m_txtCost.Text, Prize(ForTheBest).IsCheck, Prize(ForJoining).SelectedReward!.Index), Is.EqualTo(("0", false, 0)));
    }

    [Test]
    public void The_form_says_what_stands_in_the_way()
    {
        Player.Walk(ToForm);
        void Refused(TEXT_ID_MAIN reason, TEXT_ID_MAIN? button = null)
        {
            Player.Walk($"tap CompeCreateView/Create\nuntil @MAIN.{reason}\nwait 15\ntap {(button is null ? "ButtonOk" : "ButtonCancel")}\nwait 15");
            Assert.That(ObservableUserData.joinCompeList, Is.Empty);
        }

        Form.m_inputName.InputField.Text = "   ";
        Refused(TX_COMPE_ERROR_COMPE_NAME);
        Form.m_inputName.InputField.Text = "Cup";
        Form.m_dropRankMin.Value = Form.m_dropRankMax.Options.Count - 1;
        Refused(TX_COMPE_CREATE_ERROR_RANK);
        Form.m_dropRankMin.Value = 0;
        Collector.Change(static user => user.moneyCharge = 19);
        Player.Walk("tap CompeCreateView/Prizes\nuntil CompeSelectPrize/Submit\nwait 20\ntap @MAIN.TX_COMPE_REWARD_BEST/Check\ntap CompeSelectPrize/Submit\ngone CompeSelectPrize\nwait 15");
        Refused(TX_COMPE_CREATE_SHORTAGE, TX_COMPE_CREATE_TO_SHOP);
        Collector.Change(static user => user.moneyCharge = 20);
        Player.Walk("tap CompeCreateView/Create\nuntil ButtonCancel\nwait 15\ntap ButtonCancel\nwait 15");
    }

    /// <summary>Two a side a team can hold all lands after nine seconds. What the player has set himself stays.</summary>
    [Test]
    public void Rules_for_two_a_side_begin_with_the_clock_that_goes_on_after_a_conquest()
    {
        Player.Walk(ToForm + "tap CompeCreateView/Rules\nuntil Regulations/TeamMembers\nwait 30\ntap TeamMembers/Switch\nwait 5");
        Assert.That(Clock(), Is.EqualTo("off"));
        Change("TeamMembers/Minus", "×3");
        Change("TeamMembers/Plus", "off");
        Change("TeamMembers/Minus", "×3");
        Change("TeamMembers/Switch", "off");
        Change("TeamMembers/Switch", "×3");

        Change("TimeAfterConquered/Switch", "off");
        Change("TeamMembers/Plus", "off");
        Change("TeamMembers/Minus", "off");
        Change("TimeAfterConquered/Switch", "×3");
        Change("TimeAfterConquered/Minus", "×2");
        Change("TeamMembers/Plus", "×2");
        Player.Walk("tap KeepRules\nuntil CompeCreateView/Prizes\nwait 30");

        Player.Restart();
        Player.Walk("until ButtonBattle\nwait 60\n" + ToForm + "tap CompeCreateView/Rules\nuntil Regulations/TeamMembers\nwait 30");
        Assert.That(Clock(), Is.EqualTo("×2"));
        Change("TeamMembers/Minus", "×2");

        void Change(string button, string expected)
        {
            Player.Walk($"tap {button}\nwait 5");
            Assert.That(Clock(), Is.EqualTo(expected), button);
        }

        // As the row shows it, and as the battle would have it.
        static string Clock()
        {
            Main.Battle.Common.RegulationRow row = Form.m_viewCustom!.panel.components
                .Find(static row => row.Rule == BattleRegulation.RegulationType.TIME_AFTER_CONQUERED)!;
            BattleRegulation rule = ObservableUserData.GetBattleRegulationByType((int)row.Rule);
            Assert.That(row.tglAvailable.IsOn, Is.EqualTo(rule.enabled));
            return rule.enabled ? $"×{rule.valueFloat}" : "off";
        }
    }
}
