using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;

namespace Main.Windows;

/// <summary>Asks whether the game is fun, and leads to the store's reviews or to the support. It shows nothing but its dialogs.</summary>
public sealed class ReviewReminder : BaseWindowCallback<VoidItem, bool>
{
    public ReviewReminderIsFun m_dialogIsFun = null!;
    public ReviewReminderToReview m_dialogToReview = null!;
    public ReviewReminderToInquiry m_dialogToInquiry = null!;

    /// <summary>A player is asked once, and once more from the version on that the parameters name.</summary>
    /// <param name="askedAt">the version at which the player was last asked; 0 for never</param>
    /// <param name="resetVersion">0 for none</param>
    public static bool IsDue(int askedAt, int version, int resetVersion) =>
        askedAt <= 0 || (resetVersion >= 1 && version >= resetVersion && askedAt < resetVersion);

    /// <summary>Closes the dialog that is open. The prompt itself ends with its last one.</summary>
    public override void Close()
    {
        m_dialogToReview.Close();
        m_dialogToInquiry.Close();
        m_dialogIsFun.Close();
        DoSubmitDelegate(true);
    }

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen() => ObservableUserData.SetReviewFlg()
        .SelectMany(_ => m_dialogIsFun.OpenAsObservable())
        .SelectMany(isFun => isFun ? m_dialogToReview.OpenAsObservable() : m_dialogToInquiry.OpenAsObservable())
        .Do(_ => Manager.AddCurrent(this))              // its dialogs took its place, and other windows wait until that is free
        .ObserveOn(Streams.RealTime)
        .Subscribe(_ => base.Close(), _ =>
        {
            Close();
            base.Close();
        }).BindTo(this);
}
