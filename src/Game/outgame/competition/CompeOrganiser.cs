using common;
using Main.Community;

namespace Main.Competition;

/// <summary>Shows who holds a competition.</summary>
internal static class CompeOrganiser
{
    /// <summary>The card is hidden when the organiser has left.</summary>
    public static void ShowOn(ProfileComponent card, CompeTopState state)
    {
        CompeMemberProfile? organiser = state.Member?.Find(member => member.userId == state.RoomInfo!.createUserId);
        card.SceneObject.SetActive(organiser is not null);
        if (organiser is null) return;
        card.SetData(new ProfileItem
        {
            user = organiser.ToProfile(),
            isForciblyGetLatestInfo = true,
        });
    }
}
