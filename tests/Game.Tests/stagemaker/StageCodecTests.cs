using System.IO.Compression;
using System.Text;

namespace Game.Tests;

/// <summary>Stages as they are stored and published. What others publish is not to be trusted.</summary>
public sealed class StageCodecTests
{
    private static readonly KyStageMakerStageSaveData s_stage = new()
    {
        stageUniqueId = 638700000000000000,
        uniqueIdCounter = 10002,
        isHideBgObject = true,
        stageItem = [new() { stageItemUniqueId = 10001, stageItemMastId = 1, gpos = new GridPos(-3, 0, 100), dir = 3 },
            new() { stageItemMastId = 500 }],
    };

    [Test]
    public void A_stage_comes_back_as_it_was_and_never_looks_the_same()
    {
        byte[] plain = KyStageMakerUtility.StageSaveDataToByteArray(s_stage);
        byte[] first = KyStageMakerUtility.EncryptAndCompress(plain)!, second = KyStageMakerUtility.EncryptAndCompress(plain)!;
        Assert.That(first, Is.Not.EqualTo(second));
        KyStageMakerStageSaveData read = KyStageMakerUtility.ByteArrayToStageSaveData(KyStageMakerUtility.DecryptAndDecompress(second))!;
        Assert.That(KyStageMakerUtility.StageSaveDataToByteArray(read), Is.EqualTo(plain));
        Assert.That((read.stageItem[0].gpos, read.stageItem[0].dir, read.isHideBgObject), Is.EqualTo((new GridPos(-3, 0, 100), 3, true)));
    }

    [Test]
    public void Drafts_of_the_old_layout_are_read()
    {
        byte[] plain = [1, 2, 3, 4];
        var old = new MemoryStream();
        using (var target = new DeflateStream(old, CompressionMode.Compress)) target.Write(KyStageMakerUtility.Encrypt(plain));
        Assert.That(KyStageMakerUtility.DecryptAndDecompress(old.ToArray()), Is.EqualTo(plain));
    }

    [TestCase("", false)]
    [TestCase("{", false)]
    [TestCase("null", false)]
    [TestCase("{\"stageItem\":null}", false)]
    [TestCase("{\"stageItem\":[null]}", false)]
    [TestCase("{\"stageItem\":[{\"gpos\":{\"x\":1}}],\"more\":1}", true)]
    [TestCase("{}", true)]
    public void Only_a_stage_is_read_as_one(string json, bool isStage) =>
        Assert.That(KyStageMakerUtility.ByteArrayToStageSaveData(Encoding.ASCII.GetBytes(json)), isStage ? Is.Not.Null : Is.Null);

    [Test]
    public void Nothing_unpacks_without_end()
    {
        byte[] bomb = KyStageMakerUtility.EncryptAndCompress(new byte[64 << 20])!;
        Assert.That(bomb, Has.Length.LessThan(1_000_000));
        Assert.That(() => KyStageMakerUtility.DecryptAndDecompress(bomb), Throws.InstanceOf<InvalidDataException>());
    }

    [TestCase(1234567, "01000000/01234000/01234567/1234567.data")]
    [TestCase(999, "00000000/00000000/00000999/999.data")]
    public void Published_stages_lie_in_folders_by_number(int id, string end) =>
        Assert.That(KyStageMakerUtility.GetStageDataUrl(id), Does.EndWith(end));
}
