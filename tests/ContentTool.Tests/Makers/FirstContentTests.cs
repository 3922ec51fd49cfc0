using Engine;

namespace Vandrix.ContentTool.Tests.Makers;

/// <summary>What the rules on the columns do not see of the game's own tables.</summary>
public sealed class FirstContentTests
{
    [Test]
    public void Heroes_know_what_to_do_in_each_state_of_their_animation()
    {
        using var content = new GameContent(TableMaker.Jobs(GameContent.Source));
        KyMasterDataHeroStateList rows = Load<KyMasterDataHeroStateList>("Hero_State0001");
        AnimatorLayer body = AnimatorController.Parse(GameContent.Source.Text("controllers/hero.anim"), "hero.anim").Layers[0];
        Assert.That(body.States.Where(state => rows.GetByHash(state.NameHash) is null && rows.GetByHash(state.TagHash) is null).Select(static state => state.Name), Is.Empty);
        HashSet<int> known = [.. body.States.SelectMany(static state => new[] { state.NameHash, state.TagHash })];
        Assert.That(rows.recordList.Where(row => !known.Contains(row.Hash)).Select(static row => row.state), Is.Empty, "rows for nothing");
    }

    [Test]
    public void Growing_never_makes_a_card_weaker()
    {
        using var content = new GameContent(TableMaker.Jobs(GameContent.Source));
        KyMasterDataHeroLevelList curves = Load<KyMasterDataHeroLevelList>("Hero_Level");
        foreach (KyMasterDataHeroLevelRecord curve in curves.recordList)
        {
            float[] ratios = [.. Enumerable.Range(1, 99).Select(curve.GetRatioByLevel)];
            Assert.That((ratios[0], ratios[^1]), Is.EqualTo((0f, 1f)), $"curve {curve.id}");
            Assert.That(ratios, Is.Ordered, $"curve {curve.id}");
        }
        KyMasterDataCardList cards = Load<KyMasterDataCardList>("Card");
        Assert.That(cards.recordList.Where(static card => card.life_max < card.life_min || card.def_max < card.def_min || card.at_max < card.at_min || card.timer_skill_max > card.timer_skill_min), Is.Empty);
    }

    [Test]
    public void Tags_of_stages_are_as_wide_as_their_texts_in_both_languages()
    {
        using var content = new GameContent(TableMaker.Jobs(GameContent.Source));
        KyMasterDataTextList[] languages =
            [.. ((string[])["us", "cn_t"]).Select(static language => Resources.Load<KyMasterDataTextList>($"MasterData/vdx_Text_StageMaker_{language}")!)];
        HashSet<int> groups =
            [.. Load<KyMasterDataStageMakerTagCategoryLList>("StageMaker_TagCategoryL").recordList.Select(static row => row.cost)];
        var wrong = from tag in Load<KyMasterDataStageMakerTagList>("StageMaker_Tag").recordList
                    from text in languages.Select(texts => "#" + texts.Find(tag.text))
                    where KyStageMakerTagUtility.GetCost(text) != tag.cost
                        || KyStageMakerTagUtility.CountTextAsHalfSizeCharacter(text) > KyStageMakerTagUtility.LargeTagLength
                        || !groups.Contains(tag.cost)
                    select text;
        Assert.That(wrong, Is.Empty);
    }

    private static T Load<T>(string table) where T : MasterList => Resources.Load<T>($"MasterData/vdx_Param_{table}")!;
}
