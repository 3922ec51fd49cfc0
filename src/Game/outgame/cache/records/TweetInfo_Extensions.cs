/*
 * Prepares the names and messages of posts and replies for display, for players and guilds alike.
 * The accessors of both classes hand their raw text to Shown, so a change there reaches all of
 * them.
 */
using Main.Util;
using structure;

namespace Vandrix;

/// <summary>A post or a reply, as it may be shown.</summary>
public static class TweetInfo_Extensions
{
    public static string Name(this TweetInfo? post) => Shown(post?.name);
    public static string Message(this TweetInfo? post) => Shown(post?.message);
    public static string Name(this TweetInfo.Reply? reply) => Shown(reply?.name);
    public static string Message(this TweetInfo.Reply? reply) => Shown(reply?.message);

    /// <summary>
    /// Null becomes "" before the word filter runs. Invalid characters go last, and line feeds
    /// count among them, so a message of several lines is shown as one.
    /// </summary>
    internal static string Shown(string? text) =>
        CorrectedInputField.RemoveInvalidCharacters((text ?? "").ApplyNgword(), lineFeedAsInvalid: true);
}

/// <summary>The same for a guild's posts.</summary>
public static class GuildTweetInfo_Extensions
{
    public static string Name(this GuildTweetInfo? post) => TweetInfo_Extensions.Shown(post?.name);
    public static string Message(this GuildTweetInfo? post) => TweetInfo_Extensions.Shown(post?.message);
    public static string Name(this GuildTweetInfo.GuildTweetReply? reply) => TweetInfo_Extensions.Shown(reply?.name);
    public static string Message(this GuildTweetInfo.GuildTweetReply? reply) => TweetInfo_Extensions.Shown(reply?.message);
}
