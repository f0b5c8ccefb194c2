// Draws every number of a range once before any comes again, and none twice in a row.
#pragma once
#include <vector>

namespace lumidor {

class RandomizerNonRipete {
public:
    // [minimo, massimo), which must not be empty.
    RandomizerNonRipete(int minimo, int massimo) { AggiornaLimiti(minimo, massimo); }
    void AggiornaLimiti(int minimo, int massimo);  // starts a new cycle
    void ResettaNumeriEstratti();
    void SetNumeroComeGiaEstratto(int index);  // counted from `minimo`

    // Repeats the last number only when no other is left in the cycle.
    int Estrai();

    int GetUltimoNumeroEstratto() const { return last_; }
    int GetNumeroEstrazioniEffettuate() const { return draws_; }
    bool HaEstrattoTuttiAlmenoUnaVolta() const { return hasCycled_; }

private:
    std::vector<bool> drawn_;
    int min_ = 0, last_ = 0, draws_ = 0;
    bool hasCycled_ = false;
};

}  // namespace lumidor
