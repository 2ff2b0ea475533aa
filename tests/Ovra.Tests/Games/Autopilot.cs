using Ovra.Games.Stairs.Rules;

namespace Ovra.Tests.Games;

/// <summary>Plays the stairs game with the arrow keys, looking no further than the stair that the ball will land on.</summary>
static class Autopilot
{
    /// <summary>Before each step.</summary>
    public static void Steer(GameManager game)
    {
        var ball = game.Player.Position;
        var goal = ball.X;
        var best = float.MinValue;
        foreach (var stair in game.listStairControl)
        {
            var ahead = (stair.Position.Z - ball.Z) / GameManager.StairSize.Z;
            // The first steps of a jump go straight up, past the spikes beside the ball.
            if (ahead is < -0.01f or > 0.88f)
                continue;
            for (var place = -2; place <= 2; place++)
            {
                var x = stair.Position.X + place;
                var worth = Worth(stair, place) - MathF.Pow(x - ball.X, 2);
                if (worth > best)
                {
                    goal = x;
                    best = worth;
                }
            }
        }
        game.Player.Finger.HoldsLeft = goal < ball.X - 0.1f;
        game.Player.Finger.HoldsRight = goal > ball.X + 0.1f;
    }

    static float Worth(StairController stair, int place)
    {
        var worth = 0f;
        for (var i = 0; i < stair.Children.Count; i++)
            if (Math.Abs(stair.Children[i].LocalPosition.X - place) < 0.5f)
                worth += stair.Children[i] switch
                {
                    ObstacleController => -100,
                    ItemController { ItemType: ItemType.Bonus_Score } => 4.5f,
                    _ => 7,
                };
        return worth;
    }
}
