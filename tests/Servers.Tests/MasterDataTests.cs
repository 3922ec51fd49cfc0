namespace Servers.Tests;

/// <summary>The game's own content, as it was built, reaches a headless client.</summary>
public sealed class MasterDataTests
{
    [TearDown]
    public void SpeakAsBefore() => KyLanguageDefine.languageId = KyLanguageDefine.LanguageId.CN_T;

    [Test]
    public void Every_table_and_every_group_of_texts_loads_from_the_built_bundles([Values("en", "zh")] string language)
    {
        KyLanguageDefine.languageId = KyLanguageDefine.Read(language)!.Value;
        using var data = new TemporaryData();
        using var stage = new Stage();
        using var servers = new LocalServers();
        servers.Addresses.Use();
        SceneObject carrier = EngineObject.Copy(Resources.Load<SceneObject>("system/MasterData")!);
        // What is missing here loads in parts that are asked for by name.
        XeIsReady[] tables = [.. carrier.GetComponents<XeIsReady>().Where(static table => table
            is not (KyMasterDataText or KyMasterDataLoveVandrix or KyMasterDataDizeZiverChartData or KyMasterDataDizeZiverEnding))];
        TEXT_GROUP_INDEX[] groups = [.. Enum.GetValues<TEXT_GROUP_INDEX>().Where(static group => group != TEXT_GROUP_INDEX.MAX)];
        stage.Step();
        Array.ForEach(groups, KyMasterDataText.RequestLoad);
        stage.Until(() => tables.All(static table => table.IsReady()) && groups.All(KyMasterDataText.IsTextReady),
            "all tables and texts are there", 1000);
        Assert.That(tables, Has.Length.GreaterThan(70));
        Assert.That(KyMasterDataHero.GetById(1010), Is.Not.Null);
        new SceneObject("Status").AddComponent<KyGameStatus>().WebViewUrl = servers.Addresses.Web;
        Assert.That(KyMasterDataText.GetText(TEXT_ID_NETWORK.TX_NETWORK_URL_CDN), Is.EqualTo(servers.Addresses.Web + "/replays/"));
        Assert.That(stage.Errors, Is.Empty);

        int[] heroes = [.. KyMasterDataHero.GetRecordListForDisplay().Select(static hero => hero.id)];
        Assert.That(
            heroes.Select(static hero => KyMasterDataReward.GetRecordById(KyMasterDataUtility.GetHeroGachaMedalRewardId(hero))!.Name()),
            Is.EqualTo(heroes.Select(KyMasterDataUtility.GetUserMedalName)),
            "a hero's medal has one name");
    }
}
