using Boot;
using Game.Tests;

namespace Servers.Tests.Clients;

/// <summary>A part of what the verbs "roster" and "claims" do with all heroes and cards.</summary>
public sealed class RosterTests
{
    [Test]
    public void A_heros_moves_work_alike_on_two_clients_and_leave_nothing_behind()
    {
        using var match = new PairDrill();
        var check = new RosterCheck(match, TestContext.Out.WriteLine) { Troubles = ["death"] };
        check.Hero("an00", RosterCheck.Moves);
        Assert.That(check.Findings, Is.Empty);
    }

    [Test]
    public void Cards_and_passive_skills_do_what_their_texts_say()
    {
        using var match = new PairDrill();
        var check = new RosterCheck(match, TestContext.Out.WriteLine) { Troubles = [] };
        check.Cards("an00", (220016, "cd_burr"), (210011, "cd_pillow"));
        check.Hero("gs00", "passive");
        Assert.That(check.Findings, Is.Empty);
        Assert.That(check.Claims, Is.GreaterThan(3));
    }

    [Test]
    public void Every_card_does_what_its_text_says()
    {
        KyLanguageDefine.LanguageId before = KyLanguageDefine.languageId;
        KyLanguageDefine.languageId = KyLanguageDefine.LanguageId.US;
        try
        {
            using var stage = new BattleStage();
            stage.Start(new DirectBattle(null));
            var check = new RosterCheck(new SoloDrill(stage), TestContext.Out.WriteLine) { Troubles = [] };
            foreach (KyMasterDataCardRecord[] deck in KyMasterDataCard.Instance.GetAllRecords().Chunk(KyGameDefine.CARD_DECK_SLOT_NUM))
                check.Cards("an00", Array.ConvertAll(deck, static card => (card.id, card.file)));
            Assert.That(check.Findings, Is.Empty);
        }
        finally
        {
            KyLanguageDefine.languageId = before;
        }
    }
}
