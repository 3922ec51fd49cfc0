/*
 * Works out the badges and balloons on the home buttons from the held server answers, the master
 * tables and the dates kept in KySave. The Update methods set badges, and those for the time line
 * and the lounge leave them as they are while the answer they need is missing. The StartBalloon
 * methods quote what is newer than the last quoted date and then save the newest date, so the same
 * text is not quoted twice.
 */
using Main.CacheData;
using message;
using Network.WebSocket;

namespace Main.Sns;

// The flags on the buttons, and the balloons beside them.
public sealed partial class SNSHomeView
{
    /// <summary>The picture of whoever writes the notices.</summary>
    public const string NewsIcon = "Profile/Icon/ui_pro_icon000";

    private const int CompetitionRoomType = 2, QuotedIdeographs = 8;

    public void UpdateHighlight() => m_ButtonManager.Highlight.ShowCount(UnreadNews.Update().Count);

    public void UpdateTimeLine()
    {
        if (m_ResGetHighlight is not { } answer) return;
        TimeLine button = m_ButtonManager.TimeLine;
        // A battle invitation outranks the rest: it hides both the lounge sign and the plain
        // badge. Without one, those two are decided separately and may show together.
        bool isInvited = HasBattleInvitation(answer);
        button.m_BadgeBattle.SceneObject.SetActive(isInvited);
        button.m_BadgeLounge.SceneObject.SetActive(!isInvited && m_ResCheckJoinedChatRoom is { invitedInfoList.Count: > 0 });
        button.HasBadge = !isInvited && (HasNewPosts(answer) || HasNewGuildPosts(answer));
    }

    public void UpdatePeluPelu()
    {
        if (!IsTutorialFinished) m_ButtonManager.PeluPelu.HasBadge = false;
        else if (KyMasterDataPelupelu.GetValidRecords() is { } rows)
        {
            // Without a saved visit the value 0 gives the earliest possible date, so a row with a
            // text and a later start counts as new.
            DateTime lastVisit = DateTime.FromBinary(KySave.LoadHomeValue(ESaveId.HomeLastCheckDatePeluPelu, 0L));
            m_ButtonManager.PeluPelu.HasBadge = rows.Exists(row => row.text != 0 && row.StartDate > lastVisit);
        }
    }

    public void UpdateLounge()
    {
        if (!isLoungeEnabled || m_ButtonManager.Lounge is not { } button || m_ResCheckJoinedChatRoom is not { } answer) return;
        int now = ServerDateTime.Now().ToUnixTime();
        // A limit below 1 means that there is none. With now at 1000, a joined room counts at
        // limit 0 or 1001 but no longer at 1000. An invitation counts whatever the limit.
        button.HasBadge = answer.joinedChatRoomList.Exists(room =>
            room.invitedFlg || (room.joinedFlg && (room.returnJoinLimitDate < 1 || room.returnJoinLimitDate > now)));
    }

    public void StartBalloonHighlight()
    {
        // The default lets a first run quote any visible notice. During the tutorial the list is
        // empty and no date is saved, so the notices are still new afterwards.
        long lastQuoted = KySave.LoadHomeValue(ESaveId.HomeLastDateBalloonHighlight, long.MinValue);
        List<KyMasterDataInfomationRecord> notices = !IsTutorialFinished ? [] :
        [
            .. KyMasterDataInfomation.Instance.GetVisibleList()
                .Where(notice => notice.start > lastQuoted)
                .OrderByDescending(static notice => notice.start),
        ];
        Highlight.Balloon[] balloons = m_ButtonManager.Highlight.m_Balloons;
        foreach (Highlight.Balloon balloon in balloons) balloon.m_Root.SetActive(false);
        // Zip stops at the shorter side: with two balloons and three notices the two newest are
        // quoted. The date saved below is that of the newest, so the third is not quoted later
        // either.
        foreach ((Highlight.Balloon balloon, KyMasterDataInfomationRecord notice) in balloons.Zip(notices))
        {
            balloon.m_Icon.ShowLoaded(NewsIcon).BindTo(this);
            balloon.Say(Quote(notice.Auther) + "\n" + Quote(notice.Message));
        }
        if (notices.Count > 0) KySave.SaveHomeValue(ESaveId.HomeLastDateBalloonHighlight, notices[0].start);
    }

    public void StartBalloonTimeLine()
    {
        int lastQuoted = KySave.LoadHomeValue(ESaveId.HomeLastDateBalloonTimeLine, int.MinValue);
        // The held answer is read only after the tutorial and must be there by then. Posts sorts
        // the newest first, which is why posts[0] gives the date to save.
        List<(int Date, string Message)> posts =
            IsTutorialFinished ? [.. Posts(m_ResGetHighlight!).Where(post => post.Date > lastQuoted)] : [];
        TimeLine.Balloon[] balloons = m_ButtonManager.TimeLine.m_Balloons;
        foreach (TimeLine.Balloon balloon in balloons) balloon.m_Root.SetActive(false);
        foreach ((TimeLine.Balloon balloon, (_, string text)) in balloons.Zip(posts)) balloon.Say(Quote(text));
        if (posts.Count > 0) KySave.SaveHomeValue(ESaveId.HomeLastDateBalloonTimeLine, posts[0].Date);
    }

    /// <summary>The beginning of a text. In English twice as many characters fit.</summary>
    internal static string Quote(string text)
    {
        // Counted in text elements, so that an emoji or a combined character is not cut in half.
        // Outside English a text of 8 stays whole and one of 9 becomes 8 and the dots; in English
        // the limit is 16. Line breaks become spaces first, which keeps each quote on one line.
        int length = KyLanguageDefine.IsEnglish ? 2 * QuotedIdeographs : QuotedIdeographs;
        var characters = new System.Globalization.StringInfo(text.Replace('\n', ' '));
        return characters.LengthInTextElements > length ? characters.SubstringByTextElements(0, length) + "..." : characters.String;
    }

    /// <summary>Posts and replies, the newest first. Banned words are hidden in them.</summary>
    private static IEnumerable<(int Date, string Message)> Posts(ResGetHighlight answer) => answer.tweetInfo
        .Select(static post => (post.userId, post.date, text: post.Message()))
        .Concat(answer.tweetInfo.SelectMany(static post => post.reply)
            .Select(static reply => (reply.userId, reply.date, text: reply.Message())))
        .Where(static post => !ObservableUserData.IsBlock(post.userId) && !ObservableUserData.IsBlocked(post.userId))
        .OrderByDescending(static post => post.date)
        .Select(static post => (post.date, post.text));

    private static bool HasBattleInvitation(ResGetHighlight answer)
    {
        // A custom room counts for everyone. An arena room of CompetitionRoomType counts only if
        // the player's best rank reaches param3: with param3 at 5, a best rank of 4 does not see
        // it and 5 does.
        int lowestRank = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_PARAM2).param3;
        bool mayCompete = (int)ObservableUserData.User!.mostBattleRank >= lowestRank;
        return answer.customRoom.Count > 0 || answer.arenaRoom.Exists(room => mayCompete || (int)room.roomType != CompetitionRoomType);
    }

    private static bool HasNewPosts(ResGetHighlight answer)
    {
        // Goes through Posts, so a post or reply by a blocked user does not light the badge.
        int lastVisit = KySave.LoadHomeValue(ESaveId.HomeLastCheckDateTimeLine, int.MinValue);
        return Posts(answer).Any(post => post.Date > lastVisit);
    }

    /// <summary>A guild that the player has never looked at has none.</summary>
    private static bool HasNewGuildPosts(ResGetHighlight answer)
    {
        // A new reply makes an old post count: with the last visit at 100, a post of 90 with a
        // reply of 120 is new.
        Dictionary<int, int> lastVisits = KySave.LoadHomeLastCheckDateGuildTimeLineAll();
        return answer.guildTweetInfo.Exists(post =>
            lastVisits.TryGetValue(post.guildId, out int visit) && (post.date > visit || post.reply.Exists(reply => reply.date > visit)));
    }
}
