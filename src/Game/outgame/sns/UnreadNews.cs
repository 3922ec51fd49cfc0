using Network.WebSocket;

namespace Main.Sns;

/// <summary>The ids of the notices that the player has not scrolled past yet. They are kept in the save.</summary>
public static class UnreadNews
{
    public static List<int> Load() => KySave.LoadHomeValues<int>(ESaveId.HomeUnreadHighlight);

    /// <summary>Drops the notices that have ended, and adds those that have begun since the last visit.</summary>
    public static List<int> Update()
    {
        List<KyMasterDataInfomationRecord> visible = KyMasterDataInfomation.Instance.GetVisibleList();
        DateTime lastVisit = DateTime.FromBinary(KySave.LoadHomeValue(ESaveId.HomeLastCheckDateHighlight, 0L));
        List<int> saved = Load();
        IEnumerable<int> begun = visible.Where(notice => notice.StartDate > lastVisit).Select(static notice => notice.id);
        List<int> unread = [.. saved.Where(id => visible.Exists(notice => notice.id == id)).Union(begun)];
        if (!unread.SequenceEqual(saved)) KySave.SaveHomeValues(ESaveId.HomeUnreadHighlight, unread);
        return unread;
    }

    /// <summary>What has begun until now is counted first: afterwards it would never be new.</summary>
    public static void NoteVisit()
    {
        Update();
        KySave.SaveHomeValue(ESaveId.HomeLastCheckDateHighlight, ServerDateTime.Now().ToBinary());
    }

    /// <returns>those that are left</returns>
    public static List<int> MarkRead(int id)
    {
        List<int> unread = Load();
        if (unread.Remove(id)) KySave.SaveHomeValues(ESaveId.HomeUnreadHighlight, unread);
        return unread;
    }
}
