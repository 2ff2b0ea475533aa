using Avalonia;

namespace Ovra.Games.Planets;

/// <summary>Everything that moves in the sky, a step behind the game's state.</summary>
sealed class Flight(GameController game)
{
    const double TimeOfMove = 1,
        ShrinkSpeed = 5;

    /// <summary>The seconds without news after which the sky slows down, and stands still.</summary>
    const double Slows = 8,
        Rests = 10;

    static readonly Point[] Spots = [new(-1.42, 1.95), new(-0.86, 3.85), new(0.92, 4.0), new(1.42, 2.1)];

    /// <summary>A planet as it is seen. The times count the seconds since something has begun, and are 0 before.</summary>
    public sealed class Body(Planet planet)
    {
        public Planet Planet => planet;
        public Point Place { get; } = Spots[planet.Position] + new Vector(0, GameController.Heights[planet.Level - 1]);
        public double Scale,
            Revealed,
            Shrinking;
    }

    int secondsToLaunch;
    double quiet;

    public GameController Game => game;
    public GameCamera Camera { get; } = new();
    public IReadOnlyList<Body> Bodies { get; } = [.. game.allLevelsList.SelectMany(level => level).Select(planet => new Body(planet))];
    public double Time { get; private set; }
    public double Height { get; private set; }

    /// <summary>From 0, on the ground, to 1 at full power.</summary>
    public double Thrust { get; private set; }

    /// <summary>The seconds since the monster has set upon the rocket, and since the rocket has left with its prize.</summary>
    public double Beaten { get; private set; }
    public double Leaving { get; private set; }

    /// <summary>How much of the present second before a launch has passed.</summary>
    public double Beat { get; private set; }

    public Point Rocket => new(0, Height + 4 * Leaving * Leaving);

    double Power =>
        game switch
        {
            { userLost: true } => 0,
            { HasWon: true } => 1,
            { SecondsToLaunch: > 0 } => 1 - 0.2 * game.SecondsToLaunch,
            _ => 0.3 + Math.Min(0.7, (game.NiveliPos - Height) / 2),
        };

    /// <summary>Something has happened in the game.</summary>
    public void Wake() => quiet = 0;

    /// <summary>False once nothing moves any more.</summary>
    public bool Step(double seconds)
    {
        var isLast = double.IsInfinity(seconds);
        if (isLast)
            seconds = 10;
        double Towards(double from, double to, double speed) => from + (to - from) * Math.Min(1, seconds * speed);

        quiet += seconds;
        Time += seconds * Math.Clamp((Rests - quiet) / (Rests - Slows), 0, 1);
        Height = Towards(Height, game.NiveliPos, TimeOfMove);
        Camera.Follow(Height);
        foreach (var body in Bodies)
        {
            var planet = body.Planet;
            body.Scale = Towards(body.Scale, planet.Option == null || planet.Shrinks || planet.Level > game.LevelNr ? 0 : 1, ShrinkSpeed);
            if (planet.Hid != null)
                body.Revealed += seconds;
            if (planet.Shrinks)
                body.Shrinking += seconds;
            if (planet is { HidMonster: true, PlanetExplode: true })
                Beaten = Math.Max(0, body.Shrinking - 0.45);
        }
        if (game.HasWon)
            Leaving += seconds;
        Beat = game.SecondsToLaunch == secondsToLaunch ? Beat + seconds : 0;
        secondsToLaunch = game.SecondsToLaunch;
        Thrust = Towards(Thrust, Power, 6);
        return !isLast && quiet < Rests && Beaten < 2 && Leaving < 2.5;
    }
}
