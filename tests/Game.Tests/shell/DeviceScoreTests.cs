/*
 * Puts a score file of two lines, content hash and number, into the data folder and asks for the
 * device score; a file that is damaged or of other content must be replaced by a freshly taken
 * score.
 */
namespace Game.Tests;

public sealed class DeviceScoreTests
{
    [TestCase("{0}\n0.123", true)]
    [TestCase("older content\n0.123", false)]
    [TestCase("{0}\nNaN", false)]
    [TestCase("{0}", false)]
    public void A_kept_score_counts_only_when_it_is_sound_and_of_the_present_content(string kept, bool counts)
    {
        using BattleStage battle = BattleStage.Trial();
        string file = Path.Combine(Application.DataFolder, "device_score.txt"), hash = YbAssetBundleLoaderEx.Instance.MetadataHash!;
        // A score still cached from an earlier case would otherwise be able to answer in place of
        // the file.
        ObservableDeviceInfo.ClearCache();
        File.WriteAllText(file, kept.Replace("{0}", hash, StringComparison.Ordinal));

        float? score = null;
        ObservableDeviceInfo.GetDeviceScore().Subscribe(found => score = found);
        battle.Until(() => score is not null, "the score is known");

        Assert.That(score, Is.EqualTo(counts ? 0.123f : KyMasterDataDevice.GetScore()));
        Assert.That(File.ReadAllLines(file), Has.Length.EqualTo(2).And.ItemAt(0).EqualTo(hash));
    }
}
