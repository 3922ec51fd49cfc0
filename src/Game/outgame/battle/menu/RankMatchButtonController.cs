using structure;

namespace Main.Battle;

/// <summary>The entry of rank matches, which grows in splendour with the player's rank.</summary>
[TemplateRecord]
public sealed class RankMatchButtonController
{
    public Button button = null!;
    public Image banner = null!;

    /// <summary>Below rank A, at it, and above it.</summary>
    public SceneObject[] animationObjects = [];

    private readonly string[] rankBannerNames =
        [.. Enum.GetNames<BattleRank>().Select(static name => "ui_Main_MenuBattleRoot_RankBanner" + name["BATTLE_RANK_".Length..])];

    public Button Button => button;

    public void SetupProperty(int battleRank)
    {
        SetupBanner(battleRank);
        SetupAnimationObjects(battleRank);
    }

    public void SetupBanner(int battleRank) => YbAssetBundleLoaderEx
        .LoadAssetAsObservable<Sprite>("BattleMenu/" + rankBannerNames[battleRank], true)
        .Subscribe(sprite =>
        {
            if (sprite != null) banner.Sprite = sprite;
        }).BindTo(button);

    public void SetupAnimationObjects(int battleRank)
    {
        int shown = 1 + Math.Sign(battleRank - (int)BattleRank.BATTLE_RANK_A);
        foreach ((int index, SceneObject splendour) in animationObjects.Index()) splendour.SetActive(index == shown);
    }
}
