/*
 * Damages the data folder of a whole game between two visits and checks that the player gets back
 * to the same account. The first test keeps an untouched copy of the folder and, for each group of
 * files from Victims, restores it, breaks that group, starts servers and client again and polls
 * IsHome. Client and servers must both be stopped before files are replaced. The second test
 * leaves the folder whole and empties the accounts instead, so that the player has to sign up
 * again.
 */
using Main.CacheData;
using Servers.Storage;
using Zt.Orv.Local;

namespace Servers.Tests.Clients;

/// <summary>The data folder of a player who has been here before, after something has happened to one of its files.</summary>
public sealed class BrokenFolderTests
{
    /// <summary>
    /// Labels to tap, in order of preference: IsHome takes the first that can be tapped, so the
    /// question about the copy goes before the name.
    /// </summary>
    private static readonly string[] s_answers =
        [SystemTextMaster.GetText(SystemTextMaster.SystemTextId.AccountsUseCopy), "Mira"];

    /// <summary>Answers what the game asks before the login.</summary>
    private static bool IsHome()
    {
        // Being home takes both the main scene and a loaded user; either alone can still be on the
        // way there.
        if (Scenes.Active.Name == KySceneNameDefine.Main && ObservableUserData.User is not null) return true;
        // This condition acts as well as looks: at most every 30th frame, and only while no walk
        // is under way, it taps an answer. It then still reports false, so the polling goes on.
        if (!Seat.IsWalking && Time.FrameCount % 30 == 0 && Array.Find(s_answers, WholeGame.CanTap) is { } answer)
            Seat.BeginWalk($"tap {answer}");
        return false;
    }

    /// <summary>
    /// The words come from the Values attribute of the test. Whatever matches no branch is
    /// scrambled, so a new word there needs a branch here.
    /// </summary>
    private static void Break(string file, string damage)
    {
        byte[] bytes = File.ReadAllBytes(file);
        if (damage == "removed") File.Delete(file);
        else if (damage == "emptied") File.WriteAllBytes(file, []);
        else if (damage == "made a folder")
        {
            File.Delete(file);
            Directory.CreateDirectory(file);
        }
        else if (damage == "written with a wrong digit")
        {
            // Flipping the lowest bit of an ASCII digit gives another digit, 4 becoming 5 and 9
            // becoming 8, so a text keeps its form and only its value is wrong. Without a digit
            // the middle byte is changed.
            int last = Array.FindLastIndex(bytes, static value => char.IsAsciiDigit((char)value));
            bytes[last < 0 ? bytes.Length / 2 : last] ^= 1;
            File.WriteAllBytes(file, bytes);
        }
        else if (damage == "cut") File.WriteAllBytes(file, bytes[..(bytes.Length / 2)]);
        else
        {
            // The fixed seed gives the same bytes in each run, so a failure can be repeated. The
            // length stays as it was.
            new Random(1).NextBytes(bytes);
            File.WriteAllBytes(file, bytes);
        }
    }

    private static void CopyFolder(string from, string to)
    {
        // The target goes first: File.Copy refuses to overwrite, and a folder left where a file
        // belongs would be in its way.
        if (Directory.Exists(to)) Directory.Delete(to, true);
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    /// <summary>
    /// Each file of its own. Settings and content, of which there are many alike, go together; in the end all of the platform's do.
    /// </summary>
    private static IEnumerable<string[]> Victims(string folder)
    {
        string[] all = Directory.GetFiles(folder, "*", SearchOption.AllDirectories);
        // A file below one of the three folders has that folder's name as its key, any other its
        // own path, which makes a group of one.
        return all.GroupBy(file => Array.Find(["cache", "save", "preferences"], kind => file.Contains($"/{kind}/")) ?? file)
            .Select(static alike => alike.ToArray())
            .Append([.. all.Where(static file => file.Contains("/platform/"))]);
    }

    [Test]
    public void Whichever_file_breaks_the_player_finds_back_to_the_account([Values("emptied", "cut", "removed", "scrambled", "made a folder", "written with a wrong digit")] string damage)
    {
        using var party = new Party { ReusesCode = true };
        Client client = party.Start("Mira")[0];
        int userId = client.UserId;
        client.Do(static () => KySave.SaveStageMakerEditStageData(new() { editNo = 1, stageInfo = new() { createUserId = Seat.UserId } }, 1));
        party.Quit(client);
        party.Servers.Stop();
        // The copy lies beside the folder and not in it, so replacing the folder leaves it alone.
        string folder = party.Settings.DataFolder, whole = folder + "-whole";
        new AccountsFile(party.Settings.DataFile).MakeCopy();
        CopyFolder(folder, whole);
        try
        {
            foreach (string[] victims in Victims(whole))
            {
                CopyFolder(whole, folder);
                string name = Path.GetRelativePath(whole, victims[0]);
                foreach (string file in victims) Break(Path.Combine(folder, Path.GetRelativePath(whole, file)), damage);
                party.Servers.Start();
                client = party.Add("Mira");
                // The static lambda captures nothing, so the path and the action that closes the
                // servers' file are handed in as a tuple.
                client.Do((party.Settings.DataFile, (Action)party.Servers.Game.CloseFile), static file =>
                {
                    ObservableUserData.Clear();
                    LocalPlatform.Accounts = new AccountsFile(file.DataFile, file.Item2);
                    WholeGame.Open();
                });
                party.UntilAll([client], static () => IsHome(), $"at home although {name} was {damage}", 60);
                // The same id shows that the old account was found, and not a new one made under
                // the same name.
                Assert.That(client.UserId, Is.EqualTo(userId), name);
                bool hasDraft = client.Ask(static () => KySave.LoadStageMakerEditStageData(1) is not null);
                // Only breaking the save files may cost the draft. The first victim's name is
                // enough to tell, as those files are broken as one group.
                Assert.That(hasDraft, Is.EqualTo(!name.Contains("/save/")), $"the stage that was being built, when {name} was {damage}");
                client.Do(static () => LocalPlatform.Accounts = null);
                party.Quit(client);
                party.Servers.Stop();
            }
        }
        finally { Directory.Delete(whole, true); }
    }

    [Test]
    public void When_the_accounts_are_gone_for_good_the_player_says_what_becomes_of_the_stages([Values] bool isKept)
    {
        using var party = new Party { ReusesCode = true };
        Client client = party.Start("Mira")[0];
        client.Do(static () => KySave.SaveStageMakerEditStageData(new() { editNo = 1, stageInfo = new() { createUserId = Seat.UserId } }, 1));
        party.Quit(client);
        party.Servers.Stop();
        // Only the accounts begin anew. The client's folder still holds the draft, made under the
        // old user id, which is what raises the question.
        new AccountsFile(party.Settings.DataFile).BeginAnew();

        party.Servers.Start();
        client = party.Add("Mira");
        client.Do(static () =>
        {
            ObservableUserData.Clear();
            WholeGame.Open();
        });
        party.Walk(client, $"{WholeGame.SignUp("Mira")}\ntap {(isKept ? "ButtonCancel" : "ButtonOk")}");
        party.UntilAll([client], static () => ObservableUserData.User is not null, "at home", 60);
        Assert.That(client.Ask(static () => KySave.LoadStageMakerEditStageData(1) is not null), Is.EqualTo(isKept));
    }
}
