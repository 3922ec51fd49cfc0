using Main.Common;
using Network.WebSocket;

namespace Lobby;

/// <summary>The themes of the heroes who have come out.</summary>
public sealed class LobbyBGMSelectList : CustomListViewHeight<LobbyBGMSelectComponent, LobbyBGMSelectItem>
{
    public float DefaultItemHeight => DefaultItem.layoutElement.MinHeight;

    public void ShowAll()
    {
        DataSource.BeginUpdate();
        DataSource.Clear();
        DataSource.AddRange(GetFilteredItems(DefaultItemHeight));
        DataSource.EndUpdate();
    }

    protected override void CreationStep()
    {
        MeasureHeights = false;
        StartUp();
    }

    private static IEnumerable<LobbyBGMSelectItem> GetFilteredItems(float height)
    {
        long now = ServerDateTime.Now().Ticks;
        foreach (KyMasterDataSoundBgmRecord piece in KyMasterDataSoundBgm.GetListForLounge())
            if (KyMasterDataHero.GetByBgmId(piece.id) is { } hero && now >= hero.release_date)
                yield return new LobbyBGMSelectItem(piece, hero, height);
    }
}
