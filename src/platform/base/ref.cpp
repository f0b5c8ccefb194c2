/*
 * Keeps a generation number for each slot, which a reference compares with its own to learn
 * whether its target lives. A destroyed object's slot goes on the free list for a later Tracked.
 */
#include "platform/base/ref.h"

#include <stdexcept>
#include <string>
#include <vector>

namespace lumidor {
namespace {

struct Table {
    std::vector<std::uint32_t> generations;
    std::vector<std::uint32_t> free;
};

Table& Lives()
{
    static auto* table = new Table;  // outlives everything that may still ask at exit
    return *table;
}

}  // namespace

Tracked::Tracked()
{
    auto& table = Lives();
    if (table.free.empty()) {
        life_.slot = std::uint32_t(table.generations.size());
        table.generations.push_back(1);
    } else {
        life_.slot = table.free.back();
        table.free.pop_back();
    }
    life_.generation = table.generations[life_.slot];
}

Tracked::~Tracked()
{
    EndLife();
}

void Tracked::EndLife()
{
    // The destructor comes here again after an early end; without this check the slot would be
    // freed twice and two objects could share it.
    if (!life_.Lasts()) return;
    ++Lives().generations[life_.slot];
    Lives().free.push_back(life_.slot);
}

bool Tracked::Life::Lasts() const
{
    return generation != 0 && Lives().generations[slot] == generation;
}

void ThrowAbsentRef(const char* accessor)
{
    throw std::logic_error(std::string("The target of a Ref is destroyed or was never set: ") + accessor);
}

}  // namespace lumidor
