/*
 * Puts the accounts file through refusals, kills, crashes, damage, loss and upgrades, and checks
 * what can still be read from it. Requests go in through a TestClient, either to the fixture's
 * servers or to a ServerProgram that can be killed, and several tests then open the same file with
 * a Database of their own to count rows or run SQLite's integrity check. SQLite keeps fresh writes
 * in a "-wal" file beside the main one until they are moved over, so the order of Stop, Settle and
 * the file copies decides what a copied file holds.
 */
using message;
using Microsoft.Data.Sqlite;
using packet;
using Servers.Game;
using Servers.Storage;
using structure;

namespace Servers.Tests;

/// <summary>The file with the accounts, when things go wrong around it.</summary>
public sealed class DurabilityTests : ServerFixture
{
    /// <summary>
    /// Numbered spreads a number over this many digits and the kill test adds up as many, so both
    /// must go by the same count.
    /// </summary>
    private const int DeckCount = 5;

    /// <summary>Writes the number into six rows: its digits into the icons of five decks, and its rest into the user.</summary>
    private static Rpc Numbered(int number)
    {
        // The remainder ties the user's row to the decks: 7 gives 2 here, and a write that reached
        // only one of the two would no longer agree.
        var request = new ReqSetDeckList { mainDeckNo = number % DeckCount };
        for (int i = 0; i < DeckCount; i++)
        {
            // Digit i in base IconCount, lowest first, so the sum of iconNo * IconCount^index
            // gives the number back. A digit stays below IconCount, which keeps the icon valid.
            int digit = (int)(number / Math.Pow(Decks.IconCount, i)) % Decks.IconCount;
            request.deck.Add(new DeckInfo { index = i, iconNo = digit, card1 = 100001, card2 = 110001, card3 = 120001, card4 = 200001 });
        }
        return Rpc.Of(request);
    }

    /// <summary>
    /// The two values just outside the icons that are taken, which run from 0 to IconCount - 1.
    /// </summary>
    [TestCase(-1)]
    [TestCase(Decks.IconCount)]
    public void A_request_that_is_refused_half_way_leaves_nothing(int badIcon)
    {
        TestClient client = Player();
        ReqSetDeckList request = Numbered(7).reqSetDeckList!;
        // The bad icon sits in the last deck, so the four before it are good. Deck 0 would carry
        // the 7 if they had been written before the refusal, and the zero read back shows that
        // they were not.
        request.deck[^1].iconNo = badIcon;
        AssertRefused(client, request, Result.ERROR_BAD_PARAMERTER);
        Assert.That(client.Ask(new ReqGetDeckList()).deck[0].iconNo, Is.Zero);
    }

    [Test]
    public void Somebody_who_reads_the_file_holds_no_request_up()
    {
        TestClient client = Player();
        using var reader = new Database(Settings.DataFile);
        // BEGIN alone takes no lock in SQLite. The count below is what opens the read, and it
        // stays open while the client writes.
        reader.Run($"BEGIN");
        Assert.That(reader.Number($"SELECT count(*) FROM accounts"), Is.EqualTo(1));
        client.Ask(new ReqSetDeckList { mainDeckNo = 1 });
        Assert.That(client.User().mainDeckNo, Is.EqualTo(1));
    }

    [Test]
    public void A_server_that_is_killed_while_it_writes_loses_nothing_that_it_has_answered_and_keeps_no_half()
    {
        const int Burst = 200;
        (int userId, string ticket, int answered, int sent) = (0, "", 0, 0);
        // How many answers are waited for before the kill. After the first round the next server
        // must hold a number from 1 to 200, after the second from 202 to 400, after the third from
        // 207 to 600. The closing 0 kills the server with its whole burst unanswered.
        foreach (int awaited in new[] { 1, 2, 7, 20, 45, 0 })
        {
            using var server = new ServerProgram(Settings.DataFolder);
            TestClient client = server.Connect("SERIAL0001");
            (client.UserId, client.Ticket) = (userId, ticket);
            // Only the first round signs up. Later rounds go on with the kept id and ticket, so
            // the session has to outlive the kill as well.
            if (userId == 0) (userId, ticket) = (client.SignUp("Mira").UserId, client.Ticket);

            // Undoes Numbered. A new account has icon 0 in its decks and gives 0, which fits the
            // first round's range of 0 to 0.
            int number = (int)client.Ask(new ReqGetDeckList()).deck.Take(DeckCount).Sum(static deck => deck.iconNo * Math.Pow(Decks.IconCount, deck.index));
            // Below answered, a write that was confirmed is lost; above sent, the decks are a
            // mixture of two requests.
            Assert.That(number, Is.InRange(answered, sent));
            Assert.That(client.User().mainDeckNo, Is.EqualTo(number % DeckCount));

            // Has to come before the burst, which moves sent on: the last answer awaited is the
            // one to number sent + awaited. Requests beyond it may be stored or not.
            answered = sent + awaited;
            for (int i = 0; i < Burst; i++) client.Send(Numbered(++sent));
            // Leaving the loop body disposes the server, and that kills it, with the rest of the
            // burst still under way.
            for (int i = 0; i < awaited; i++) Assert.That(client.Take().session!.result, Is.EqualTo(Result.SUCCESS));
        }
        using var file = new Database(Settings.DataFile);
        Assert.That(file.Text($"PRAGMA integrity_check"), Is.EqualTo("ok"));
    }

    [Test]
    public async Task Two_programs_share_one_folder()
    {
        // Twenty sign-ups through either program must give the ids 100001 to 100040, so the two
        // may neither hand out an id twice nor leave a gap after an attempt that failed.
        const int Each = 20;
        using ServerProgram first = new(Settings.DataFolder), second = new(Settings.DataFolder);
        int[][] ids = await Task.WhenAll(Task.Run(() => SignUpMany(first, "A")), Task.Run(() => SignUpMany(second, "B")));
        Assert.That(ids.SelectMany(static some => some), Is.EquivalentTo(Enumerable.Range(100_001, 2 * Each)));
        using TestClient crossing = second.Connect("A7");
        // The account was made through the first program and is read through the second. ids[0]
        // belongs to the letter A, and its entry 7 to the serial number A7.
        Assert.That((crossing.Authenticate().userId, crossing.User().name), Is.EqualTo((ids[0][7], "A7")));

        static int[] SignUpMany(ServerProgram server, string letter) => [.. Enumerable.Range(0, Each).Select(number =>
        {
            using TestClient client = server.Connect(letter + number);
            GamePacket answer;
            int tries = 0;
            // At most ten exchanges: tries goes up only after a database error, and the tenth one
            // ends the loop. Another result ends it at once.
            do answer = client.Exchange(client.SignUpRequest(letter + number));
            while (answer.session!.result == Result.ERROR_EXCEPTION_DB && ++tries < 10);      // on a busy machine the other program may keep the file for long
            return answer.rpc!.resCreateUser!.userId;
        })];
    }

    [TestCase(false, Result.ERROR_EXCEPTION_DB, TestName = "A damaged file is left as it is")]
    [TestCase(true, Result.ERROR_EXCEPTION, TestName = "A file of a later version is left as it is")]
    public void A_file_that_cannot_be_used(bool isOfLaterVersion, Result expected)
    {
        TestClient client = Player();
        Servers.Start();
        byte[] good = File.ReadAllBytes(Settings.DataFile);
        if (isOfLaterVersion)
        {
            // The block closes this connection before the changed file is read as the bytes to
            // compare with.
            using var file = new Database(Settings.DataFile);
            file.Run($"PRAGMA user_version = 1000");
        }
        else
        {
            // 5000 letters have no SQLite header, so opening the file fails as "not a database".
            File.WriteAllText(Settings.DataFile, new string('x', 5000));
        }
        byte[] bad = File.ReadAllBytes(Settings.DataFile);
        client.Connect();
        AssertRefused(client, new ReqGetCardList(), expected);
        // Byte for byte the same, so the failed request has neither repaired the file nor begun a
        // new one in its place.
        Assert.That(File.ReadAllBytes(Settings.DataFile), Is.EqualTo(bad));
        Assert.That(Engine.Testing.LoggedErrors.Take(), Has.Some.Match("not a database|later version"));

        // There is no restart between this and the next request, so servers that have refused a
        // file must take it up again once it is good.
        File.WriteAllBytes(Settings.DataFile, good);
        Assert.That(client.Ask(new ReqGetCardList()).card, Has.Count.EqualTo(4));
    }

    /// <summary>With what its sign-up wrote, and none of the tables that came later.</summary>
    [Test]
    public void The_first_version_s_file_is_brought_up_to_date()
    {
        TestClient mira = Player(), osk = Player("Osk");
        // The file is read from outside below, so the servers let go of it first.
        Servers.Stop();
        string old = Settings.DataFile + ".first";
        // Without pooling the handle is released when the block ends, and the file can then be
        // moved over the current one.
        using (var file = new SqliteConnection($"Data Source={old};Pooling=False"))
        {
            file.Open();
            using SqliteCommand make = file.CreateCommand();
            // Builds the old file from the first schema step alone and fills it from the current
            // one, attached as "now". The columns are named because the current tables may have
            // more of them. The user_version of 1 says that one step is done, so the next start
            // has to run the others.
            make.CommandText = $"""
                ATTACH '{Settings.DataFile}' AS now;
                {Schema.Steps[0]}
                INSERT INTO accounts SELECT id, sno, user, renamed, save_link FROM now.accounts;
                INSERT INTO belongings SELECT account, shelf, key, record FROM now.belongings;
                PRAGMA user_version = 1;
                """;
            make.ExecuteNonQuery();
        }
        File.Move(old, Settings.DataFile, overwrite: true);

        Servers.Start();
        foreach (TestClient player in (TestClient[])[osk, mira])
        {
            player.Connect();
            player.Authenticate();
            player.LogIn();
        }
        Assert.That((mira.User().name, mira.Ask(new ReqGetCardList()).card.Count), Is.EqualTo(("Mira", 4)));
        // Searching, following and the highlights are asked for to use the upgraded file beyond
        // what the sign-up had written.
        Assert.That(mira.Ask(new ReqSearchUser { words = "Osk", limit = 10 }).profile.Select(static found => found.userId),
            Is.EqualTo(new[] { osk.UserId }));
        mira.Ask(new ReqFollow { userId = osk.UserId });
        mira.Ask(new ReqGetHighlight());
    }

    [Test]
    public void What_was_written_last_moves_into_the_file_while_the_servers_run()
    {
        Player();
        // The main file is copied without its "-wal", so the account is found in the copy only if
        // Settle has moved it over.
        new AccountsFile(Settings.DataFile).Settle();
        File.Copy(Settings.DataFile, Settings.DataFile + ".alone");
        using var alone = new Database(Settings.DataFile + ".alone");
        Assert.That(alone.Number($"SELECT count(*) FROM accounts"), Is.EqualTo(1));
    }

    /// <summary>After a crash the log of the last minutes lies beside the file, and belongs to no other.</summary>
    [TestCase(false, 4, TestName = "A crash loses nothing")]
    [TestCase(true, 1, TestName = "A backup that is put back after a crash is not mixed with the crashed game's log")]
    public void A_log_stays_with_its_file(bool isPutBack, int players)
    {
        Player();
        Servers.Stop();
        // Read after Stop and before the other sign-ups, so the backup holds one account.
        byte[] backup = File.ReadAllBytes(Settings.DataFile);
        Servers.Start();
        Player("Osk");
        new AccountsFile(Settings.DataFile).Settle();
        Player("Ben");
        new AccountsFile(Settings.DataFile).Settle();
        Player("Ida");

        string crashed = Path.Combine(Settings.DataFolder, "crashed.db");
        // Copying the file and its log while the servers still run gives what a crash would leave.
        // Ida signed up after the last Settle, so the log is still needed to get all four.
        File.Copy(Settings.DataFile, crashed);
        File.Copy(Settings.DataFile + "-wal", crashed + "-wal");
        if (isPutBack) File.WriteAllBytes(crashed, backup);
        // Look must come before the file is opened, since SQLite would otherwise apply the log it
        // finds. A log that does not belong to the file is renamed to an ".old" one, and null says
        // that the accounts can be used.
        Assert.That(new AccountsFile(crashed).Look(), Is.Null);
        using var file = new Database(crashed);
        Assert.That((file.Number($"SELECT count(*) FROM accounts"), file.Text($"PRAGMA integrity_check")), Is.EqualTo((players, "ok")));
        Assert.That(Directory.GetFiles(Settings.DataFolder, "crashed.db-wal.*.old"), Has.Length.EqualTo(isPutBack ? 1 : 0));
    }

    [Test]
    public void The_accounts_are_copied_also_when_the_clock_was_put_back()
    {
        // Turns "server.db" into "server.copy.db".
        string copy = Path.ChangeExtension(Settings.DataFile, ".copy.db");
        var accounts = new AccountsFile(Settings.DataFile);
        Player();
        accounts.MakeCopy();
        // With the copy dated a year ahead, comparing the two files' times would call it up to
        // date and leave Osk out.
        File.SetLastWriteTimeUtc(copy, DateTime.UtcNow.AddYears(1));
        Player("Osk");
        accounts.MakeCopy();
        using var file = new Database(copy);
        Assert.That(file.Number($"SELECT count(*) FROM accounts"), Is.EqualTo(2));
    }

    [TestCase("emptied")]
    [TestCase("removed")]
    [TestCase("left without players")]
    public void Lost_accounts_begin_anew_only_when_somebody_says_so_and_their_copy_outlives_every_end(string loss)
    {
        using var data = new TemporaryData();
        string file = Path.Combine(Application.DataFolder, "server.db");
        using (var servers = new LocalServers()) Connect(servers).SignUp("Mira");
        Assert.That(File.Exists(file + "-wal"), Is.False, "one file holds everything");
        if (loss == "removed") File.Delete(file);
        else File.WriteAllBytes(file, []);
        // Here the file is a working database again, but its one account has an empty user, and
        // this must count as a loss too.
        if (loss == "left without players")
            using (var empty = new Database(file)) empty.Run($"INSERT INTO accounts (id, sno, user) VALUES (1, 'harbour office 1', x'')");

        // The second start shows that the first one, in starting and ending, has not put the empty
        // state over the copy.
        for (int start = 1; start <= 2; start++)
        {
            using var servers = new LocalServers();
            Assert.That(Connect(servers).Exchange(new ReqAuth { sno = "SERIAL0001", protoVer = 2 }).session!.result,
                Is.EqualTo(Result.ERROR_EXCEPTION));
            Assert.That(Engine.Testing.LoggedErrors.Take(), Has.Some.Contains("its copy does"));
            Assert.That(servers.Accounts.Look(), Is.Not.Null);
        }
        using (var servers = new LocalServers())
        {
            servers.Accounts.UseCopy();
            Assert.That(Connect(servers).Authenticate().isRegisterd);
        }
        // Loses the accounts again, after UseCopy had brought them back, so that the other way out
        // can be tried.
        File.Delete(file);
        using (var servers = new LocalServers())
        {
            servers.Accounts.BeginAnew();
            Assert.That(Connect(servers).Authenticate().isRegisterd, Is.False);
        }
        Assert.That(Directory.GetFiles(Application.DataFolder, "*.copy.db.*.old"), Has.Length.EqualTo(1), "even then it stays");

        static TestClient Connect(LocalServers servers) => new(new SocketTransport(), servers.Addresses, "SERIAL0001");
    }
}
