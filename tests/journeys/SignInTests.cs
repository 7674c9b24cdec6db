/*
 * Signs a new player in through the tutorial, then has MatchesServer sign the same auth_id in
 * again and compare both states.
 */
using Tavrin;

namespace Tests.Journeys;

[Collection(Journey.OneAtATime)]
public class SignInTests
{
    [Fact]
    public void A_new_device_gets_a_castle_and_finds_it_again()
    {
        using var journey = new Journey();
        journey.SignIn(tutorial: true);
        ulong castle = Journey.Me.mUID;
        Assert.NotEqual(0ul, castle);
        journey.MatchesServer();
    }
}
