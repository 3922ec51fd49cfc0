using System.Reactive;

namespace Game.Tests;

/// <summary>What the game thinks of a machine.</summary>
public sealed class DeviceTableTests
{
    private static readonly DeviceFacts s_phone = new("Pear 7,1", "pearOS 12.1", "", 0, 4, "Pear GPU", 0, 0, 0, true);

    private TableStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new TableStage();

    [TearDown]
    public void End() => _stage.Dispose();

    private static IEnumerable<TestCaseData> Rows()
    {
        yield return new(new KyMasterDataDeviceRecord(), true);
        yield return new(new KyMasterDataDeviceRecord { device_os_pattern = "^Pear [67],.*:pearOS 1[12]" }, true);
        yield return new(new KyMasterDataDeviceRecord { device_os_pattern = "^pearOS" }, false);
        yield return new(new KyMasterDataDeviceRecord { device_os_pattern = "pear(" }, false);
        yield return new(new KyMasterDataDeviceRecord { cpu_pattern = "A10" }, true);
        yield return new(new KyMasterDataDeviceRecord { cpu_frequency = 2000 }, false);
        yield return new(new KyMasterDataDeviceRecord { cpu_core = 4 }, true);
        yield return new(new KyMasterDataDeviceRecord { cpu_core = 5 }, false);
        yield return new(new KyMasterDataDeviceRecord { gpu_pattern = "Plum" }, false);
        yield return new(new KyMasterDataDeviceRecord { gpu_sm = 40, system_memory = 3000, graphic_memory = 500 }, true);
        yield return new(new KyMasterDataDeviceRecord { hdr_support = 2 }, true);
        yield return new(new KyMasterDataDeviceRecord { hdr_support = 1 }, false);
    }

    [TestCaseSource(nameof(Rows))]
    public void First_row_that_fits_gives_the_score(KyMasterDataDeviceRecord row, bool isFitting)
    {
        row.score = 0.9f;
        TableStage.Ready<KyMasterDataDevice, KyMasterDataDeviceList, KyMasterDataDeviceRecord>(row,
            new KyMasterDataDeviceRecord { score = 0.1f });
        Assert.That(KyMasterDataDevice.GetScore(s_phone), Is.EqualTo(isFitting ? 0.9f : 0.1f));
        Assert.That(KyMasterDataDevice.GetScore(s_phone with { SystemMemory = 2999 }),
            Is.EqualTo(isFitting && row.system_memory == 0 ? 0.9f : 0.1f));
    }

    [Test]
    public void Device_that_no_row_knows_is_in_the_middle()
    {
        Assert.That(KyMasterDataDevice.GetScore(), Is.EqualTo(0.5f), "no table");
        TableStage.Ready<KyMasterDataDevice, KyMasterDataDeviceList, KyMasterDataDeviceRecord>(new KyMasterDataDeviceRecord { cpu_core = 100, score = 1 });
        Assert.That(KyMasterDataDevice.GetScore(s_phone), Is.EqualTo(0.5f));
    }

    [Test]
    public void What_does_not_work_on_a_device_is_off()
    {
        Assert.That((KyMasterDataDeviceBlock.IsImageEffectDisabled, KyMasterDataDeviceBlock.IsArDisabled, KyMasterDataDeviceBlock.IsDisabledFeature("Ar")), Is.EqualTo((true, true, false)), "not known yet");
        KyMasterDataDeviceBlock table = new SceneObject("Table").AddComponent<KyMasterDataDeviceBlock>();
        var loaded = new List<Unit>();
        table.OnLoadComplete.Subscribe(loaded.Add);
        table.SetMasterDataObject(new KyMasterDataDeviceBlockList
        {
            recordList =
            [
                new() { disable_feature = "Everything" }, new() { device_model_pattern = ".", disable_feature = "Ar" },
                new() { device_model_pattern = ".", operating_system_pattern = "no such system", disable_feature = "ImageEffect" },
            ],
        });
        table.OnLoadComplete.Subscribe(loaded.Add);
        Assert.That((KyMasterDataDeviceBlock.IsImageEffectDisabled, KyMasterDataDeviceBlock.IsArDisabled, KyMasterDataDeviceBlock.IsDisabledFeature("Ar"), loaded.Count), Is.EqualTo((false, true, true, 2)));
        Assert.That(KyMasterDataDeviceBlock.DisabledOn(s_phone with { System = "no such system" }), Is.EquivalentTo(["Ar", "ImageEffect"]));
    }
}
