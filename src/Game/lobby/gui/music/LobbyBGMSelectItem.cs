namespace Lobby;

/// <summary>A piece that a lounge can play, and the hero whose theme it is.</summary>
public sealed class LobbyBGMSelectItem(KyMasterDataSoundBgmRecord bgm, KyMasterDataHeroRecord? hero, float height) : IItemHeight
{
    public KyMasterDataSoundBgmRecord BGMRecord { get; } = bgm;
    public KyMasterDataHeroRecord? HeroRecord { get; } = hero;
    public bool CanVisibleHeroInformation => HeroRecord is not null;
    public float Height { get; set; } = height;
}
